import { StyleSheet, Text, View } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { I18n } from '@/i18n';
import type { Order } from '@/services/orders/records';
import { TestIds, testID } from '@/utils/testIds';

/** The buttons that appear when an order is swiped to the left. */
export function OrderHistorySwipeBtnList({ data }: { data: Order }) {
  const navigation = useAppNavigation();
  const { displayCode = '', trimmedOrderCode = displayCode, numberOfReviewableEntries = 0 } = data;
  const isExpressDelivery = useIsExpress() || undefined;
  const reviewableCount = Math.max(0, numberOfReviewableEntries);
  const rate = `${I18n.t('order.ratingTitle')} (${reviewableCount})`;
  return (
    <View style={styles.buttons}>
      <Touchable
        {...testID(TestIds.btnOrderComponentsOrderhistoryswiperbtnsTouchableOpacity1)}
        accessibilityLabel={`${rate}, ${displayCode}`}
        disabled={!reviewableCount}
        onPress={() => navigation.singlePush('RatingOrder', { orderNo: trimmedOrderCode })}
        style={[styles.button, styles.rate, !reviewableCount && styles.off]}
      >
        <Text maxFontSizeMultiplier={1.2} style={[styles.label, !reviewableCount && styles.offLabel]}>
          {rate}
        </Text>
      </Touchable>
      <Touchable
        {...testID(TestIds.btnOrderComponentsOrderhistoryswiperbtnsTouchableOpacity2)}
        accessibilityLabel={`${I18n.t('checkout$.viewDetails')}, ${displayCode}`}
        onPress={() => navigation.navigate('OrderDetail', { orderNo: displayCode, isExpressDelivery })}
        style={[styles.button, styles.details]}
      >
        <Text maxFontSizeMultiplier={1.2} style={styles.label}>
          {I18n.t('checkout$.viewDetails')}
        </Text>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  buttons: { flexGrow: 1, flexDirection: 'row' },
  button: { width: 72, alignItems: 'center', justifyContent: 'center', padding: 6 },
  rate: { backgroundColor: palette.brand },
  off: { backgroundColor: palette.disabled },
  details: { backgroundColor: palette.dark },
  label: { ...textStyles.tag, textAlign: 'center', color: palette.onDark },
  offLabel: { color: palette.quietText },
});
