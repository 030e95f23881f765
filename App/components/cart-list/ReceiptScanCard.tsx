import { StyleSheet, Text, View } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { ScannedReceipt } from '@/components/scan/ScannedReceipt';
import { useReceiptScan } from '@/components/scan/useReceiptScan';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';

/** Offers to scan a receipt and find its products. */
export function ReceiptScanCard() {
  const receiptScan = useReceiptScan();
  return (
    <View style={styles.card}>
      <View style={styles.texts}>
        <Text {...testID(TestIds.cartEmptyTextScanCartTitle)} role="heading" style={styles.title}>
          {I18n.t('scan.cartTitle')}
        </Text>
        <Text {...testID(TestIds.cartEmptyTextScanCartMessage)} style={styles.text}>
          {I18n.t('scan.cartMsg')}
        </Text>
        <Touchable
          {...testID(TestIds.cartEmptyButtonScanButtonToReceipt)}
          visibleSize={36}
          onPress={() => void receiptScan()}
          style={styles.button}
        >
          <Text {...testID(TestIds.cartEmptyTextScanButtonToReceipt)} style={styles.label}>
            {I18n.t('scan.cartBtnMsg')}
          </Text>
        </Touchable>
      </View>
      <ScannedReceipt width={100} />
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    margin: 10,
    padding: 16,
    borderRadius: 12,
    backgroundColor: palette.card,
  },
  texts: { flex: 1, alignItems: 'flex-start', gap: 6 },
  title: textStyles.subheading,
  text: { ...textStyles.body, color: palette.quietText },
  button: {
    height: 36,
    justifyContent: 'center',
    marginTop: 4,
    paddingHorizontal: 18,
    borderRadius: 18,
    backgroundColor: palette.brand,
  },
  label: { ...textStyles.label, color: palette.onDark },
});
