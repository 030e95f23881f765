import { StyleSheet, View } from 'react-native';
import Pdf from 'react-native-pdf';
import { followSupplierLink } from '@/components/kit/followLink';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { renderWaterDrop } from '@/components/loading/WaterDropLoadingOverlay';
import { palette } from '@/components/theme';
import { usePdfDocument, type PdfViewProps } from './usePdfDocument';

/** A PDF that may require a token. */
export function PdfView({ title, ...wanted }: PdfViewProps) {
  const { source, isLost, fail, tryAgain } = usePdfDocument(wanted);
  if (isLost) return <NetErrorButton onPress={tryAgain} />;
  if (!source) return renderWaterDrop();
  return (
    <View accessibilityLabel={title} style={styles.page}>
      <Pdf
        source={{ uri: source }}
        trustAllCerts={false}
        renderActivityIndicator={() => renderWaterDrop()}
        onError={fail}
        onPressLink={(link) => followSupplierLink(link)}
        style={styles.page}
      />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.card } });
