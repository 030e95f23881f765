import { useEffect, useState } from 'react';
import { fetchDocument, type FetchedDocument } from '@/platform/documents';

export interface PdfViewProps {
  address: string;
  headers: Readonly<Record<string, string>>;
  /** The document's name for screen readers. */
  title: string;
}

/** Fetches a document that may require a token, and deletes it when it is closed. */
export function usePdfDocument({ address, headers }: Pick<PdfViewProps, 'address' | 'headers'>) {
  const [tries, setTries] = useState(0);
  const [document, setDocument] = useState<FetchedDocument>();
  const [isLost, setIsLost] = useState(false);

  useEffect(() => {
    let isWanted = true;
    let fetched: FetchedDocument | undefined;
    const loadDocument = async () => {
      fetched = await fetchDocument(address, headers);
      if (!isWanted) await fetched.remove();
      else if (fetched.status >= 400) throw new Error(`Document not available: ${fetched.status}`);
      else setDocument(fetched);
    };
    loadDocument().catch(() => isWanted && setIsLost(true));
    return () => {
      isWanted = false;
      void fetched?.remove();
      setDocument(undefined);
      setIsLost(false);
    };
  }, [address, headers, tries]);

  return {
    /** The URL of the fetched document, once it has loaded. */
    source: document?.address,
    isLost,
    fail: () => setIsLost(true),
    tryAgain: () => setTries(tries + 1),
  };
}
