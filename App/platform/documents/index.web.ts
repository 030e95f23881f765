import type { fetchDocument as native } from '.';

export const fetchDocument: typeof native = async (address, headers) => {
  const response = await fetch(address, { headers });
  const document = new Blob([await response.arrayBuffer()], { type: 'application/pdf' });
  return {
    status: response.status,
    size: document.size,
    /** The browser finds another name by itself when this one is taken. */
    async copyToDownloads(name) {
      const link = window.document.createElement('a');
      link.href = URL.createObjectURL(document);
      link.download = name;
      link.click();
      // It reads the document a moment later.
      setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
      return name;
    },
    remove: async () => {},
  };
};
