/*
 * Draws a coupon or promotion code as a ticket whose abilities depend on the list it is in.
 * Unavailable coupons can't be pressed, validated ones get a remove button, and used ones get a
 * pill to change them. `CouponItem` builds the ticket first and, for validated coupons only, lays
 * the button over it as a sibling. A coupon chosen for the shopper also gets an animated layer
 * behind its texts, driven by `useBlinkStyle`.
 */
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
  interpolateColor,
} from 'react-native-reanimated';
import { ChangePill } from '@/components/coupons/ChangePill';
import { CouponType } from '@/components/coupons/CouponType';
import { Ticket, TicketTitle } from '@/components/coupons/Ticket';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { VoucherInfo } from '@/services/coupons/records';
import { TestIds, testID } from '@/utils/testIds';

const BLINK_DURATION = 500;
/** Highlights a coupon that was chosen for the shopper. */
function useBlinkStyle(isBlinking: boolean) {
  // Goes from 0, the plain card colour, to 1, the highlight colour.
  const light = useSharedValue(0);
  useEffect(() => {
    // Two runs of 500 ms, each from 0 to 1, because `withRepeat` does not reverse by default. The
    // value ends at 1, so the highlight stays on after the second run.
    if (isBlinking) light.set(withRepeat(withTiming(1, { duration: BLINK_DURATION }), 2));
  }, [isBlinking, light]);
  return useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(light.get(), [0, 1], [palette.card, featureColors.offers.chosen]),
  }));
}

interface Props {
  coupon: VoucherInfo;
  type: CouponType;
  isSelected?: boolean;
  isBlinking?: boolean;
  /** Called without a coupon when the selected one is pressed. */
  onPress?: (coupon?: VoucherInfo) => void;
  /**
   * Used only for validated coupons, just as `onChange` is used only for used ones.
   */
  onRemove?: (coupon: VoucherInfo) => void;
  onChange?: () => void;
}

/** A coupon, or a promotion code. */
export function CouponItem({
  coupon,
  type,
  isSelected = false,
  isBlinking = false,
  onPress,
  onRemove,
  onChange,
}: Props) {
  const { voucherCode = '', name = '', description, assignedToCustomer } = coupon;
  // Only an explicit `false` counts; a coupon without the field is titled by its name. A typed
  // code "ABC" named "Ten off" gets the title "ABC" and is read out as "ABC, Ten off".
  const isTyped = assignedToCustomer === false;
  const isDisabled = type === CouponType.UnavailableCoupons;
  const title = isTyped ? voucherCode : name;
  // Called even if nothing blinks, since hooks must run in the same order at every render.
  const blink = useBlinkStyle(isBlinking);
  const isRemovable = type === CouponType.ValidatedCoupons;
  const ticket = (
    <Ticket
      {...testID(TestIds.checkoutCouponButtonCouponItem)}
      accessibilityLabel={[title, isTyped && name].filter(Boolean).join(', ')}
      isSelected={isSelected}
      isDisabled={isDisabled}
      onPress={!isDisabled && onPress ? () => onPress(isSelected ? undefined : coupon) : undefined}
    >
      {isBlinking && <Animated.View style={[styles.light, blink]} />}
      <View style={styles.row}>
        <View style={styles.texts}>
          <TicketTitle isSelected={isSelected} lines={assignedToCustomer ? 2 : 1}>
            {title}
          </TicketTitle>
          {isTyped && !!description && (
            <Text numberOfLines={2} style={styles.about}>
              {name}
            </Text>
          )}
        </View>
        {isRemovable && <View style={styles.icon} />}
        {type === CouponType.UsedCoupons && <ChangePill name={title} onChange={onChange} />}
      </View>
    </Ticket>
  );
  if (!isRemovable) return ticket;
  return (
    <View>
      {ticket}
      {/* Not inside the ticket: on phones, screen readers can't reach a button within another one. */}
      <Touchable
        accessibilityLabel={I18n.t('offers.remove', { name: title })}
        visibleSize={ICON}
        onPress={() => onRemove?.(coupon)}
        style={styles.remove}
      >
        <Image source={Images.promotion_remove} style={styles.icon} />
      </Touchable>
    </View>
  );
}

/**
 * Size of both the remove button's image and the empty space kept for it in the ticket, so the two
 * must stay equal. Half of it, 10, is the negative margin that centres the button on `top: '50%'`.
 */
const ICON = 20;
const styles = StyleSheet.create({
  light: { position: 'absolute', inset: 0, borderRadius: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 2 },
  about: textStyles.caption,
  icon: { width: ICON, height: ICON },
  // Over the space that the ticket leaves for it.
  remove: { position: 'absolute', top: '50%', right: 21, marginTop: -ICON / 2 },
});
