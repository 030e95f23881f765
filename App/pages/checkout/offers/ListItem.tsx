/*
 * Draws the common row for a kind of offer: icon, title, and at the end a badge, an amount and an
 * arrow. It also defines the two shop switches that other checkout components use as selectors.
 * `useBadge` picks the badge by comparing the row's title with translated texts, so the title a
 * caller passes decides more than what is displayed.
 */
import { isValidElement, type ReactElement } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { vouchersForPayment } from '@/components/coupons/wallet';
import { ArrowForWard } from '@/components/icons';
import { Image, type ImageProps } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { appliedEVoucher, appliedPromotion, voucherCouponList } from '@/store/cart/selectors';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { CountBadge } from './CountBadge';

export interface ListItemProps {
  title: string;
  leftIcon?: ReactElement | ImageProps['source'];
  /** Shown before the arrow. */
  arrowTitle?: string;
  /**
   * Without it the row is disabled.
   */
  onPress?: () => void;
  font?: StyleProp<TextStyle>;
  type?: string;
  /**
   * Not drawn here. A bank row only checks whether one of them has a text, and if none has, shows
   * its description instead.
   */
  tags?: readonly string[];
  isHideArrow?: boolean;
}

/**
 * Makes a selector for one checkout setting. A missing configuration, a missing key or any value
 * other than `true`, such as the text "true", counts as off.
 */
const isEnabled = (key: string) => (state: RootState) => state.base.buConfig?.CHECKOUT?.[key] === true;
/** The shop finds and applies promotion codes automatically. */
export const hasAutoPromotionCodes = isEnabled('ENABLE_AUTO_PROMOTION_CODE');
/** E-coupons are listed with the promotion codes, not with the e-vouchers. */
export const hasCouponsWithCodes = isEnabled('ENABLE_ECOUPON_IN_PROMOTION');

/** The number of e-vouchers that the member can pay with, including those already applied. */
const usableVouchers = (state: RootState) =>
  vouchersForPayment(voucherCouponList(state), appliedEVoucher(state)).length;

/** The text of the badge at the end of a row. */
function useBadge(title: string) {
  // Capped at 1 in the badge, so three applied promotions still read as 1 selected, and none as 0.
  const chosen = useSelector((state: RootState) => appliedPromotion(state)?.length ?? 0);
  const voucherCount = useSelector(usableVouchers);
  if (title === I18n.t('cart$.promotionCodeECoupon'))
    return I18n.t('cart$.promotionCodeAutoAppliedSelected').replace('{R1}', String(Math.min(1, chosen)));
  // Without usable vouchers there is no badge, unlike the one above, which also shows 0. Other
  // titles fall through and get none. Callers must take the title from these same translation
  // keys, or the badge disappears.
  if (title === I18n.t('cart$.eVoucher') && voucherCount)
    return I18n.t('cart$.promotionCodeAutoAppliedAvailable').replace('{R1}', String(voucherCount));
}

/** A row for one kind of offer. */
export function ListItem(props: ListItemProps) {
  const { title, leftIcon, arrowTitle, onPress, font, type, tags = [], isHideArrow = false } = props;
  const isExpress = useIsExpress();
  // Hides the badge and the amount along with the arrow, but by opacity, so they keep their space
  // and remain in the accessibility label. `isHideArrow` has no effect in shops that list
  // e-coupons with the codes.
  const isHidden = !useSelector(hasCouponsWithCodes) && isHideArrow;
  const badge = useBadge(title);
  const isBank = type === 'bankOffer';
  return (
    <Touchable
      {...testID(TestIds.btnListItems)}
      accessibilityLabel={[title, badge, arrowTitle].filter(Boolean).join(', ')}
      disabled={!onPress}
      onPress={onPress}
      style={[styles.row, isBank && styles.bank]}
    >
      {isValidElement(leftIcon) ? leftIcon : <Image source={leftIcon} style={styles.icon} />}
      <View style={styles.names}>
        <Text style={[styles.title, font]}>{title}</Text>
        {isBank && !tags.some(Boolean) && <Text style={[styles.about, font]}>{I18n.t('checkout$.bankOfferDesc')}</Text>}
      </View>
      <View style={[styles.end, isHidden && styles.hidden]}>
        {!!badge && <CountBadge>{badge}</CountBadge>}
        {!!arrowTitle && <Text style={[styles.amount, font, isExpress && styles.express]}>{arrowTitle}</Text>}
        <ArrowForWard type="min" color={palette.faded} />
      </View>
      {isBank && <Image source={Images.bankOfferIcon} style={styles.corner} />}
    </Touchable>
  );
}

/**
 * In the style arrays later entries win: `bank` raises the minimum height from 56 to 69, and
 * `express` replaces the colour of `amount`.
 */
const styles = StyleSheet.create({
  row: { minHeight: 56, flexDirection: 'row', alignItems: 'center', gap: 12 },
  bank: { minHeight: 69 },
  icon: { width: 24, height: 24 },
  names: { flex: 1 },
  title: textStyles.label,
  about: textStyles.caption,
  end: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  hidden: { opacity: 0 },
  amount: { ...textStyles.label, color: palette.offer },
  corner: { position: 'absolute', top: 0, right: 0, width: 18, height: 18 },
  express: { color: palette.text },
});
