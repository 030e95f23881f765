/*
 * Shows a box with a picture of a receipt, a short text and two buttons. One button starts the
 * receipt scan through useReceiptScan, the other calls onDismiss. The component holds no state of
 * its own: whoever renders it decides when it is open.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { ScannedReceipt } from '@/components/scan/ScannedReceipt';
import { useReceiptScan } from '@/components/scan/useReceiptScan';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { TestIds, testID } from '@/utils/testIds';

/** Points out that shoppers can search by scanning a receipt. */
export function ScanTooltip({ onDismiss }: { onDismiss: () => void }) {
  // Starting a scan does not call onDismiss, so the box stays until the parent closes it.
  const receiptScan = useReceiptScan();
  return (
    <View style={styles.box}>
      <ScannedReceipt width={56} />
      <View style={styles.texts}>
        <View style={styles.head}>
          <Image source={Images.star_icon} style={styles.star} />
          <Text role="heading" style={styles.title}>
            {I18n.t('scan.newFeature')}
          </Text>
        </View>
        <Text style={textStyles.body}>{I18n.t('scan.newFeatureMsg')}</Text>
        <View style={styles.buttons}>
          <Touchable
            {...testID(TestIds.btnSearchIndexTouchableOpacity1)}
            visibleSize={HEIGHT}
            onPress={() => void receiptScan()}
            style={styles.button}
          >
            <Text style={styles.label}>{I18n.t('scan.newFeatureBtnMsg')}</Text>
          </Touchable>
          <Touchable
            {...testID(TestIds.btnSearchIndexTouchableOpacity2)}
            visibleSize={HEIGHT}
            onPress={onDismiss}
            style={styles.plain}
          >
            <Text style={textStyles.link}>{I18n.t('scan.dontShowAnymore')}</Text>
          </Touchable>
        </View>
      </View>
    </View>
  );
}

/**
 * Shared by the touchables and their styles, so that visibleSize matches the height that is drawn.
 * It can be declared below the component because it is read only on rendering, after the module
 * has loaded.
 */
const HEIGHT = 32;
/**
 * The radius is half the height, 16 for 32, which makes the ends of the button round. The buttons
 * may wrap, so long translations move the second one to a new line.
 */
const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    gap: 12,
    marginHorizontal: 10,
    padding: 14,
    borderRadius: 12,
    backgroundColor: palette.brandTint,
  },
  texts: { flex: 1, gap: 6 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  star: { width: 16, height: 16 },
  title: { ...textStyles.subheading, flex: 1 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12, marginTop: 4 },
  button: {
    height: HEIGHT,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: HEIGHT / 2,
    backgroundColor: palette.brand,
  },
  label: { ...textStyles.label, color: palette.onDark },
  plain: { height: HEIGHT, justifyContent: 'center' },
});
