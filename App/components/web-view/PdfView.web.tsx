import { StyleSheet, View } from 'react-native';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { renderWaterDrop } from '@/components/loading/WaterDropLoadingOverlay';
import { usePdfDocument, type PdfViewProps } from './usePdfDocument';

/** An iframe can't send a token, so the PDF is fetched first and shown from memory. */
export function PdfView({ title, ...wanted }: PdfViewProps) {
  const { source, isLost, tryAgain } = usePdfDocument(wanted);
  if (isLost) return <NetErrorButton onPress={tryAgain} />;
  return (
    <View style={styles.page}>
      {source ? <iframe title={title} src={`${source}#toolbar=0`} style={frameStyle} /> : renderWaterDrop()}
    </View>
  );
}

const frameStyle = { flex: 1, border: 0 };
const styles = StyleSheet.create({ page: { flex: 1 } });
