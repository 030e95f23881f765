import { useEffect, useState } from 'react';
import { fetchDocument, type FetchedDocument } from '@/platform/documents';

export interface PdfViewProps {
  address: string;
  headers: Readonly<Record<string, string>>;
  /** What a screen reader calls the document. */
  title: string;
}

/** Fetches a document that may be behind a token, and forgets it when it is no longer looked at. */
export function useDocument({ address, headers }: Pick<PdfViewProps, 'address' | 'headers'>) {
  const [tries, setTries] = useState(0);
  const [document, setDocument] = useState<FetchedDocument>();
  const [isLost, setIsLost] = useState(false);

  useEffect(() => {
    let isWanted = true;
    let fetched: FetchedDocument | undefined;
    const show = async () => {
      fetched = await fetchDocument(address, headers);
      if (!isWanted) await fetched.remove();
      else if (fetched.status >= 400) throw new Error(`Document not available: ${fetched.status}`);
      else setDocument(fetched);
    };
    show().catch(() => isWanted && setIsLost(true));
    return () => {
      isWanted = false;
      void fetched?.remove();
      setDocument(undefined);
      setIsLost(false);
    };
  }, [address, headers, tries]);

  return {
    /** Where it lies, once it is there. */
    source: document?.address,
    isLost,
    fail: () => setIsLost(true),
    tryAgain: () => setTries(tries + 1),
  };
}
