import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { renderWaterDrop } from '@/components/loading/WaterDropLoadingOverlay';
import type { PdfViewProps } from './PdfView';

/** A frame cannot send a token, so the document is fetched and shown from memory. */
export function PdfView({ address, headers, title }: PdfViewProps) {
  const [tries, setTries] = useState(0);
  /** Its address in memory, or "lost". */
  const [document, setDocument] = useState<string>();

  useEffect(() => {
    const request = new AbortController();
    let shown = '';
    fetch(address, { headers, signal: request.signal })
      .then(async (response) => {
        if (!response.ok) throw new Error(`Document not available: ${response.status}`);
        // Whatever has arrived is a document: as a page it could act as the app.
        shown = URL.createObjectURL(new Blob([await response.arrayBuffer()], { type: 'application/pdf' }));
        setDocument(shown);
      })
      .catch(() => !request.signal.aborted && setDocument('lost'));
    return () => {
      request.abort();
      setDocument(undefined);
      URL.revokeObjectURL(shown);
    };
  }, [address, headers, tries]);

  if (document === 'lost') return <NetErrorButton onPress={() => setTries(tries + 1)} />;
  return (
    <View style={styles.page}>
      {document ? <iframe title={title} src={`${document}#toolbar=0`} style={frameStyle} /> : renderWaterDrop()}
    </View>
  );
}

const frameStyle = { flex: 1, border: 0 };
const styles = StyleSheet.create({ page: { flex: 1 } });
