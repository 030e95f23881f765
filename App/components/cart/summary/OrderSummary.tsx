import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { formatMoney } from '@/components/kit/Money';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { CartWsDTO } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { getStaffDiscountData, isStaffDiscountLayoutEnabled } from '@/store/bank-offers/bankOffers';
import type { RootState } from '@/store/reducers';
import { isExpressMode } from '@/utils/cart/modes';
import { getEnjoyedOffers, type OfferRow } from '@/utils/cart/offers';
import { getSavedPriceValue } from '@/utils/cart/prices';
import { formatPrice } from '@/utils/money';
import { Points } from './CheckoutSummary';
import { SummaryRows } from './SummaryRows';

interface ListProps {
  dataList?: readonly OfferRow[];
  title?: string;
  /** Shown before each text. */
  icon?: ReactNode;
  isExpressDelivery?: boolean;
}

/** A list of offers. Those that the shop wants to highlight have their own colour. */
export function InnerList({ dataList, title, icon, isExpressDelivery = false }: ListProps) {
  if (!dataList?.length) return null;
  const { HIGHLIGHTED_PROMO_NUM, HIGHLIGHTED_PROMO_COLOR_CODE } = AppStore.getState().base.buConfig?.PROMOTION ?? {};
  const highlighted = String(HIGHLIGHTED_PROMO_NUM ?? '').split(/\s*,\s*/);
  const colour = { color: String(HIGHLIGHTED_PROMO_COLOR_CODE ?? '') || palette.offer };
  return (
    <View style={styles.offers}>
      {!!title && <Text style={styles.name}>{title}</Text>}
      {dataList.map(({ desc, value, promoNumber }, index) => {
        const isNoted =
          !icon && !isExpressDelivery && promoNumber !== undefined && highlighted.includes(String(promoNumber));
        return (
          <View key={index} style={[styles.offer, index > 0 && styles.next]}>
            {icon}
            <Text style={[styles.text, !icon && styles.column, isNoted && colour]}>{desc}</Text>
            <Text style={[styles.amount, isNoted && colour]}>{value}</Text>
          </View>
        );
      })}
    </View>
  );
}

/** Staff get their discount only when they pay with their linked card. */
function StaffRemark() {
  const isWaiting = useSelector(() => getStaffDiscountData() === '0.00');
  return isWaiting && <Text style={styles.tip}>{I18n.t('cart$.staffDiscountRemark')}</Text>;
}

/**
 * The offers that the discount consists of. With the staff discount layout, `getEnjoyedOffers` omits the staff
 * discount, so it is added here.
 */
function offersIn(cart: CartWsDTO): OfferRow[] {
  const staff = isStaffDiscountLayoutEnabled() ? formatPrice(cart.staffDiscount) : '';
  return [
    ...getEnjoyedOffers(cart, 'promotion'),
    ...(staff ? [{ desc: I18n.t('payment.staffDiscount'), value: `-${staff}` }] : []),
  ];
}

interface SumsProps {
  /** A cart or an order. */
  cart: CartWsDTO;
  /** Further rows above the total. */
  rows?: ReactNode;
  /** Below the total. */
  children?: ReactNode;
}

/** Everything that makes up a total, with discounts and charges. */
export function OrderTotals({ cart, rows, children }: SumsProps) {
  const savedAmount = getSavedPriceValue(cart);
  return (
    <>
      <SummaryRows
        cart={cart}
        offers={<InnerList dataList={offersIn(cart)} isExpressDelivery={isExpressMode(cart)} />}
        points={<Points cart={cart} />}
      >
        {rows}
      </SummaryRows>
      {children}
      {savedAmount !== '' && (
        <Text style={styles.saved}>{I18n.t('cart$.savedAmount', { n: formatMoney(savedAmount) })}</Text>
      )}
    </>
  );
}

/** `OrderTotals` of the current cart. */
export function CartTotals() {
  const cart = useSelector((state: RootState) => state.cart.currentCart);
  return (
    <OrderTotals cart={cart}>
      <StaffRemark />
    </OrderTotals>
  );
}

interface Props {
  /** Number of lines in the cart. The summary is hidden if there are none. */
  checkedTotal?: number;
}

/** The order summary below the cart's lines. */
export default function OrderSummary({ checkedTotal }: Props) {
  if (checkedTotal === 0) return null;
  return (
    <View style={styles.card}>
      <Text role="heading" style={styles.title}>
        {I18n.t('orderSummary')}
      </Text>
      <CartTotals />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 14, borderRadius: 12, backgroundColor: palette.card },
  title: { ...textStyles.subheading, marginBottom: 6 },
  offers: { paddingVertical: 4, paddingLeft: 12 },
  name: textStyles.label,
  offer: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  next: { marginTop: 6 },
  text: { ...textStyles.caption, flexShrink: 1 },
  column: { width: 200 },
  amount: textStyles.caption,
  tip: { ...textStyles.caption, padding: 8, borderRadius: 6, backgroundColor: palette.fill },
  saved: { ...textStyles.caption, textAlign: 'right', color: palette.offer },
});
