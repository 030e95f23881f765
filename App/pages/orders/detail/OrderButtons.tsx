import { StyleSheet, Text, View } from 'react-native';
import { PrimaryButton } from '@/components/kit/PrimaryButton';
import { RoundButton } from '@/components/kit/RoundButton';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { I18n } from '@/i18n';
import type { Order } from '@/services/orders/records';

/** Buttons to rate the products of an order and to buy them again. */
export function OrderButtons({ order }: { order: Order }) {
  const { displayCode: orderNo = '', entries, numberOfReviewableEntries = 0 } = order;
  const navigation = useAppNavigation();
  const isExpressDelivery = useIsExpress();
  if (!entries?.length) return null;
  const buyAgain = () =>
    navigation.navigate('PurchasedItem', { orderNo, orderList: entries, isExpressDelivery, comeFrom: 'orderDetail' });
  return (
    <View style={styles.row}>
      {numberOfReviewableEntries > 0 && (
        <RoundButton onPress={() => navigation.navigate('RatingOrder', { orderNo })} style={styles.pale}>
          <Text style={styles.paleText}>{`${I18n.t('order.ratingTitle')} (${numberOfReviewableEntries})`}</Text>
        </RoundButton>
      )}
      <PrimaryButton label={I18n.t('order.history.buyAgain')} onPress={buyAgain} style={buttonStyle} />
    </View>
  );
}

/** The widths follow the texts, so that neither wraps. */
const buttonStyle = { flexGrow: 1, minHeight: 44, paddingHorizontal: 12 };
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  pale: { ...buttonStyle, borderWidth: 1, borderColor: palette.brand, backgroundColor: palette.card },
  paleText: { ...textStyles.button, color: palette.brand },
});
