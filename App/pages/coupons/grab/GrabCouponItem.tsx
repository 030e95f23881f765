/*
 * Draws a coupon as a ticket with two separate actions: the surface reports the coupon to the
 * parent, and the button collects it through `collectCoupon`. For this, a pressable area fills the
 * card behind the visible content, which lets touches through. The card has no state of its own,
 * so the button changes only when `data.grabbed` does.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { collectCoupon } from '@/components/coupons/collectCoupon';
import { DiscountType, GrabCouponPage, remarkTag } from '@/components/coupons/GrabCouponHelpers';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import type { GrabCouponInfo } from '@/services/coupons/records';
import { mediaUrl } from '@/utils/cart/products';
import { formatShopTime } from '@/utils/dates/clock';

interface Props {
  data: GrabCouponInfo;
  /** As wide as its list, and without an image. */
  horizontal?: boolean;
  /** The logo of the brand that the coupon is for. */
  logoUrl?: string;
  /**
   * Receives the `voucherCode` under the name `couponID`; it is undefined for a coupon without a
   * code, so handlers need a default.
   */
  handleItemCallback: (item: { couponID?: string }) => void;
}

/** Ticket-style card of a coupon that can be collected. */
export function GrabCouponItem({ data, horizontal = false, logoUrl, handleItemCallback }: Props) {
  // `endDate` has no default: without it the validity text is left out, and the automatic left
  // margin still keeps the button on the right.
  const { voucherCode, name = '', endDate, grabbed, image, discountType = '' } = data;
  const tag = FeatureFlags.enableGrabCouponRemarkTag() ? remarkTag(data) : undefined;
  // `grabbed` affects only the wording and the colours. The button stays enabled and calls
  // `collectCoupon` in both states.
  const buttonText = I18n.t(grabbed ? 'grabCoupon_grabbed' : 'grabCoupon_grab');
  // A type that is not a key of `DiscountType` is treated like a product coupon, so it shows the
  // coupon's own image instead of waiting for a brand logo.
  const isOfProduct = !(discountType in DiscountType) || discountType === DiscountType.PRODUCT_COUPON;
  // One source excludes the other: a brand coupon without `logoUrl` gets no picture, even if it
  // has an `image`.
  const picture = isOfProduct ? image?.url : logoUrl;
  return (
    <View style={styles.ticket}>
      {/* Behind the other button, because a button can't contain one. */}
      <Pressable
        role="button"
        accessibilityLabel={name}
        onPress={() => handleItemCallback({ couponID: voucherCode })}
        style={({ pressed }) => [styles.under, pressed && styles.pressed]}
      />
      <View aria-hidden style={[styles.upper, horizontal && styles.low]}>
        {!!tag && <Text style={styles.tag}>{tag}</Text>}
        {!!picture && !horizontal && (
          <Image source={{ uri: mediaUrl(picture) }} resizeMode="contain" style={styles.picture} />
        )}
        <Text style={styles.name}>{name}</Text>
      </View>
      <View style={styles.cut}>
        <View style={[styles.notch, styles.left]} />
        <View style={styles.dashes} />
        <View style={[styles.notch, styles.right]} />
      </View>
      <View style={styles.lower}>
        {!!endDate && (
          <View style={styles.until}>
            <Text style={textStyles.caption}>
              {`${I18n.t('grabCoupon_ValidTil')} ${formatShopTime(endDate, 'YYYY/MM/DD')}`}
            </Text>
          </View>
        )}
        <Touchable
          accessibilityLabel={`${buttonText}, ${name}`}
          visibleSize={34}
          onPress={() => collectCoupon(data, GrabCouponPage.LANDING_PAGE)}
          style={[styles.button, grabbed && styles.off]}
        >
          <Text style={[styles.word, grabbed && styles.offWord]}>{buttonText}</Text>
        </Touchable>
      </View>
    </View>
  );
}

/**
 * The height of the cut and the diameter of its notches. Each circle of 14 is moved 7 beyond the
 * edge, and the ticket's hidden overflow leaves a half circle. The notches look like holes only on
 * a `brandTint` background, which both lists of these cards have, so the colours must change
 * together.
 */
const NOTCH = 14;
/**
 * `upper`, `cut` and `until` ignore touches, so these reach `under`. `lower` needs 'box-none'
 * instead: it lets touches through itself, but its button still gets them. Anything added to
 * `lower` blocks taps on the card unless it ignores touches as well. The negative `outlineOffset`
 * draws the focus outline inside the card, where the hidden overflow can't clip it.
 */
const styles = StyleSheet.create({
  ticket: { flexGrow: 1, overflow: 'hidden', borderRadius: 12, backgroundColor: palette.card },
  under: { position: 'absolute', inset: 0, borderRadius: 12, outlineOffset: -2 },
  pressed: { backgroundColor: palette.page },
  upper: { flexGrow: 1, minHeight: 100, alignItems: 'flex-start', gap: 6, padding: 12, pointerEvents: 'none' },
  low: { minHeight: 69 },
  tag: {
    ...textStyles.tag,
    alignSelf: 'flex-end',
    paddingVertical: 2,
    paddingHorizontal: 10,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: palette.accentTint,
  },
  picture: { alignSelf: 'center', width: 80, height: 80 },
  name: textStyles.label,
  cut: { height: NOTCH, justifyContent: 'center', pointerEvents: 'none' },
  dashes: { marginHorizontal: 14, borderTopWidth: 1, borderStyle: 'dashed', borderColor: palette.disabled },
  notch: {
    position: 'absolute',
    width: NOTCH,
    height: NOTCH,
    borderRadius: NOTCH / 2,
    backgroundColor: palette.brandTint,
  },
  left: { left: -NOTCH / 2 },
  right: { right: -NOTCH / 2 },
  lower: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    padding: 12,
    paddingTop: 6,
    pointerEvents: 'box-none',
  },
  until: { flexShrink: 1, pointerEvents: 'none' },
  button: {
    minWidth: 73,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    marginLeft: 'auto',
    paddingHorizontal: 12,
    borderRadius: 17,
    backgroundColor: palette.brand,
  },
  off: { backgroundColor: palette.disabled },
  word: { ...textStyles.tag, color: palette.onDark },
  offWord: { color: palette.quietText },
});
