import { StyleSheet, Text, View } from 'react-native';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Notice } from '@/components/kit/Notice';
import { renderWaterDrop } from '@/components/loading/WaterDropLoadingOverlay';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { isIPhoneBrowser } from '@/platform/engine';
import { usePdfDocument, type PdfViewProps } from './usePdfDocument';

/** An iframe can't send a token, so the PDF is fetched first and shown from memory. */
export function PdfView({ title, ...wanted }: PdfViewProps) {
  const { source, isLost, tryAgain } = usePdfDocument(wanted);
  if (isLost) return <NetErrorButton onPress={tryAgain} />;
  // Chrome on Android can't show PDFs in an iframe. The "Open" button that it shows instead does nothing for a PDF in
  // memory.
  if (navigator.pdfViewerEnabled === false)
    return (
      <Notice
        image={Images.cartEmptyPlaceholder}
        title={I18n.t('order.documentNotShown')}
        isError
        text={I18n.t('order.downloadInstead')}
      />
    );
  return (
    <View style={styles.page}>
      {/* There, an iframe only shows the first page of a PDF. */}
      {isIPhoneBrowser() && <Text style={styles.hint}>{I18n.t('order.firstPageOnly')}</Text>}
      {source ? <iframe title={title} src={`${source}#toolbar=0`} style={frameStyle} /> : renderWaterDrop()}
    </View>
  );
}

const frameStyle = { flex: 1, border: 0 };
const styles = StyleSheet.create({
  page: { flex: 1 },
  hint: { ...textStyles.caption, padding: 12, textAlign: 'center' },
});
