import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { CouponType, VoucherType } from '@/components/coupons/CouponType';
import { VoucherItem } from '@/components/coupons/VoucherItem';
import { Division } from '@/components/kit/Lines';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { appliedEVoucher, appliedPromotion, appliedVouchers } from '@/store/cart/selectors';
import { TestIds, testID } from '@/utils/testIds';
import { CouponItem } from './CouponItem';
import { hasAutoPromotionCodes, hasCouponsWithCodes, ListItem, type ListItemProps } from './ListItem';
import { TagClose } from './TagClose';

interface Props extends Pick<ListItemProps, 'title' | 'leftIcon' | 'font' | 'arrowTitle' | 'type' | 'onPress'> {
  /** Opened by the row when it has no `onPress`. */
  push?: 'CheckoutEcouponsList';
  tags?: readonly string[];
  /** The code of each tag. */
  tagValues?: readonly string[];
  onRemove?: (label: string, value: string) => void;
  notes?: string;
  onChange?: () => void;
  isBlinking?: boolean;
  /** The shop has applied the offer automatically, so the row may say so. */
  isShowAutoAppliedCoupon?: boolean;
}

/** A row for promotion codes and coupons, or for e-vouchers, with the applied ones below. */
export function OfferListItem({
  push,
  tags = [],
  tagValues = [],
  onRemove,
  notes,
  onChange,
  isBlinking,
  isShowAutoAppliedCoupon = false,
  onPress,
  ...row
}: Props) {
  const navigation = useAppNavigation();
  const isAuto = useSelector(hasAutoPromotionCodes);
  const isTogether = useSelector(hasCouponsWithCodes);
  const promotions = useSelector(appliedPromotion) ?? [];
  const vouchers = useSelector(appliedEVoucher) ?? [];
  const coupon = useSelector(appliedVouchers).find(({ type }) => type === 'COUPON');

  const { title } = row;
  const isForCodes = [I18n.t('cart$.promotionCodeECoupon'), I18n.t('cart$.promotionCode')].includes(title);
  const isForVouchers = [I18n.t('cart$.eCouponEVoucher'), I18n.t('cart$.eVoucher')].includes(title);
  const isHideArrow = title !== I18n.t('cart$.eCouponEVoucher') && isAuto && promotions.length > 0;
  const hasCards = isAuto && (isForCodes || (isForVouchers && isTogether));

  const openPage = push && (() => navigation.push(push));
  const getPressHandler = () => {
    if (hasCards) return isTogether ? onPress : (openPage ?? onPress);
    if (!onPress) return openPage;
    return isHideArrow ? undefined : onPress;
  };
  const labels = tags.filter(Boolean);
  const values = tagValues.filter(Boolean);
  return (
    <View {...testID(title === I18n.t('cart$.eCouponEVoucher') ? TestIds.viewPromotionList : TestIds.viewOfferItem)}>
      <ListItem {...row} isHideArrow={isHideArrow && (hasCards || Boolean(onPress))} onPress={getPressHandler()} />
      {hasCards ? (
        <View style={[styles.cards, (isForCodes ? coupon : vouchers.length > 0) && styles.full]}>
          {isForCodes && coupon && (
            <CouponItem
              coupon={coupon}
              type={CouponType.UsedCoupons}
              isSelected
              isBlinking={isBlinking}
              onChange={onChange}
            />
          )}
          {isForVouchers &&
            vouchers.map((voucher) => (
              <VoucherItem
                key={voucher.voucherCode}
                voucher={voucher}
                voucherType={VoucherType.CHECKOUT}
                onChange={onChange}
              />
            ))}
          {isHideArrow && isShowAutoAppliedCoupon && (
            <Text style={styles.chosen}>{I18n.t('cart$.promotionCodeAutoAppliedMessage')}</Text>
          )}
        </View>
      ) : (
        <>
          {labels.length > 0 && (
            <View style={styles.tags}>
              {labels.map((label, index) => (
                <TagClose
                  key={`${label} ${index}`}
                  label={label}
                  onRemove={() => onRemove?.(label, values[index] ?? '')}
                />
              ))}
            </View>
          )}
          {!!notes && <Text style={styles.notes}>{notes}</Text>}
        </>
      )}
      <Division />
    </View>
  );
}

const styles = StyleSheet.create({
  cards: { gap: 10 },
  full: { marginBottom: 12 },
  chosen: { ...textStyles.caption, color: palette.text },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginBottom: 12 },
  notes: { ...textStyles.caption, marginBottom: 12, color: palette.warning },
});
