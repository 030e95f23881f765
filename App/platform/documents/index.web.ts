import type { fetchDocument as fetchOnPhone, openDownload as openOnPhone } from '.';

/** Time (ms) for the browser to load the document before its URL is revoked. */
const READING_TIME = 60_000;

export const fetchDocument: typeof fetchOnPhone = async (address, headers) => {
  const response = await fetch(address, { headers });
  // Always typed as a PDF, because an HTML page would run with the app's own rights.
  const document = new Blob([await response.arrayBuffer()], { type: 'application/pdf' });
  const inMemory = URL.createObjectURL(document);
  return {
    status: response.status,
    size: document.size,
    address: inMemory,
    /** If this name is taken, the browser chooses another one itself. */
    async copyToDownloads(name) {
      const link = window.document.createElement('a');
      link.href = inMemory;
      link.download = name;
      link.click();
      return name;
    },
    async remove() {
      setTimeout(() => URL.revokeObjectURL(inMemory), READING_TIME);
    },
  };
};

/** Documents are only kept in memory. */
export const deleteDocuments = async () => {};

/** Browsers list their downloads themselves. */
export const openDownload: typeof openOnPhone = async () => {};
