import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable, type TouchableProps } from '@/components/kit/Touchable';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n, isEnglish } from '@/i18n';
import { Images } from '@/images';
import type { VoucherInfo } from '@/services/coupons/records';
import { daysLeft, daysLeftText, couponStatusOf } from '@/utils/coupons/validity';
import { formatShopTime } from '@/utils/dates/clock';
import { testID } from '@/utils/testIds';

/** Test IDs of the parts of a coupon. */
export type TicketTestIds = Partial<
  Record<'online' | 'name' | 'sign' | 'value' | 'date' | 'expiring' | 'week' | 'days', string>
>;

interface TicketProps extends Pick<TouchableProps, 'accessibilityLabel' | 'onPress' | 'role' | 'testID'> {
  children: ReactNode;
  /** The ticket's lower part. A line separates it from the upper one, and has a notch at each end. */
  lowerPart?: ReactNode;
  isSelected?: boolean;
  /** The voucher can't be used. */
  isDisabled?: boolean;
  /** The colour behind the ticket, which shows in its notches. */
  backdropColor?: string;
  style?: StyleProp<ViewStyle>;
}

/** A card with notches, like a ticket. */
export function Ticket({
  children,
  lowerPart,
  isSelected = false,
  isDisabled = false,
  backdropColor = palette.card,
  style,
  onPress,
  role = 'radio',
  ...names
}: TicketProps) {
  const ticketStyle = [styles.ticket, isSelected && styles.selected, isDisabled && styles.off, style];
  const notch = [styles.notch, isSelected && styles.selectedEdge, { backgroundColor: backdropColor }];
  const notches = (
    <>
      <View style={[notch, styles.left]} />
      <View style={[notch, styles.right]} />
    </>
  );
  const content = (
    <>
      {children}
      {lowerPart ? (
        <View style={styles.separator}>
          <View style={styles.rule} />
          {notches}
        </View>
      ) : (
        notches
      )}
      {lowerPart}
    </>
  );
  if (!onPress) return <View style={ticketStyle}>{content}</View>;
  return (
    <Touchable
      {...names}
      role={role}
      aria-checked={role === 'button' ? undefined : isSelected}
      onPress={onPress}
      style={ticketStyle}
    >
      {content}
    </Touchable>
  );
}

export const TicketTitle = ({
  children,
  isSelected,
  lines = 2,
  id,
}: {
  children?: string;
  isSelected: boolean;
  lines?: number;
  id?: string;
}) => (
  <View style={styles.title}>
    {isSelected && <Image source={Images.promotion_tick} style={styles.tick} />}
    <Text {...testID(id)} numberOfLines={lines} style={[styles.name, isSelected && styles.selectedName]}>
      {children}
    </Text>
  </View>
);

const STATUS = {
  REDEEMED: 'ecouponevoucher.statusRedeemed',
  EXPIRED: 'ecouponevoucher.statusExpired',
  RESERVED: 'ecouponevoucher.statusReserved',
} as const;
const statusText = (status = '') => (status in STATUS ? I18n.t(STATUS[status as keyof typeof STATUS]) : '');

interface ValidityProps {
  voucher: VoucherInfo;
  isShowStatus?: boolean;
  ids?: TicketTestIds;
}

/** The expiry date of a coupon or voucher, and the days left if they are few. */
export function ExpiryDate({ voucher, isShowStatus = false, ids = {} }: ValidityProps) {
  const { endDate } = voucher;
  const remainingText = daysLeftText(voucher);
  const status = couponStatusOf(voucher);
  return (
    <View style={styles.validity}>
      {!!endDate && (
        <Text {...testID(ids.date)} style={styles.date}>
          {I18n.t('cart$.promotionCodeAutoAppliedValidTil')} {formatShopTime(endDate, 'YYYY/MM/DD')}
        </Text>
      )}
      {!!remainingText && (
        <Text {...testID(ids.expiring)} style={styles.date}>
          {I18n.t('cart$.promotionCodeAutoAppliedExpiring')}
          {isEnglish() && ' '}
          <Text {...testID(daysLeft(voucher) === 7 ? ids.week : ids.days)} style={styles.urgent}>
            {remainingText}
          </Text>
        </Text>
      )}
      {isShowStatus && status !== 'READY' && <Text style={styles.date}>{statusText(status)}</Text>}
    </View>
  );
}

export const OnlineOnlyLabel = ({ id }: { id?: string }) => (
  <Text {...testID(id)} style={styles.online}>
    {I18n.t('cart$.promotionCodeAutoAppliedOnlineExclusive')}
  </Text>
);

const NOTCH = 14;
const MARGIN = 20;
const styles = StyleSheet.create({
  ticket: {
    minHeight: 70,
    justifyContent: 'center',
    gap: 6,
    paddingVertical: 12,
    paddingHorizontal: MARGIN,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: palette.disabled,
    backgroundColor: palette.card,
  },
  selected: { borderColor: palette.active, backgroundColor: featureColors.offers.chosen },
  off: { opacity: 0.6 },
  separator: { justifyContent: 'center', height: 1, marginHorizontal: -MARGIN, paddingHorizontal: MARGIN },
  rule: { height: 1, backgroundColor: palette.line },
  notch: {
    // Centred by its parent, because phones subtract its padding from a `top` in percent.
    position: 'absolute',
    width: NOTCH / 2,
    height: NOTCH,
    borderWidth: 1,
    borderColor: palette.disabled,
    pointerEvents: 'none',
  },
  selectedEdge: { borderColor: palette.active },
  // These cover the ticket's own border.
  left: { left: -1, borderLeftWidth: 0, borderTopRightRadius: NOTCH / 2, borderBottomRightRadius: NOTCH / 2 },
  right: { right: -1, borderRightWidth: 0, borderTopLeftRadius: NOTCH / 2, borderBottomLeftRadius: NOTCH / 2 },
  title: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  tick: { width: 16, height: 16 },
  name: { ...textStyles.label, flexShrink: 1 },
  selectedName: { color: palette.brand },
  validity: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 12 },
  date: textStyles.caption,
  urgent: { color: palette.alert },
  online: {
    ...textStyles.tag,
    alignSelf: 'flex-end',
    paddingHorizontal: 8,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: palette.accentTint,
  },
});
