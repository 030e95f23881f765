import { useIsFocused } from '@react-navigation/native';
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useReceiptScan } from '@/components/scan/useReceiptScan';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { createMotions, MovingView, useReducedMotion } from '@/platform/motion';
import { TestIds, testID } from '@/utils/testIds';

/** Offers to find everything that stands on a receipt. */
export function ScanCard() {
  const isFocused = useIsFocused();
  const isCalm = useReducedMotion();
  const scan = useReceiptScan();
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
          drawn={36}
          onPress={() => void scan()}
          style={styles.button}
        >
          <Text {...testID(TestIds.cartEmptyTextScanButtonToReceipt)} style={styles.label}>
            {I18n.t('scan.cartBtnMsg')}
          </Text>
        </Touchable>
      </View>
      <View aria-hidden style={styles.picture}>
        <Image source={Images.receipt} style={styles.receipt} />
        <MovingView
          style={[styles.beam, moving.beam, { animationPlayState: isFocused && !isCalm ? 'running' : 'paused' }]}
        />
      </View>
    </View>
  );
}

const HEIGHT = 104;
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
  picture: { width: 100, height: HEIGHT, overflow: 'hidden' },
  receipt: { width: 100, height: HEIGHT },
  beam: {
    position: 'absolute',
    top: 0,
    right: 4,
    left: 4,
    height: 3,
    borderRadius: 2,
    backgroundColor: palette.active,
  },
});
const moving = createMotions({
  beam: {
    animationName: { from: { transform: [{ translateY: 4 }] }, to: { transform: [{ translateY: HEIGHT - 8 }] } },
    animationDuration: 1600,
    animationIterationCount: 'infinite',
    animationDirection: 'alternate',
    animationTimingFunction: 'ease-in-out',
  },
});
