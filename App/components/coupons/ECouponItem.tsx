import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { palette } from '@/components/theme';
import type { VoucherInfo } from '@/services/coupons/records';
import { statusOf } from '@/utils/coupons/validity';
import { TestIds, testID } from '@/utils/testIds';
import { CouponType } from './CouponType';
import { OnlineOnly, Ticket, TicketTitle, Validity } from './Ticket';

interface Props {
  coupon: VoucherInfo;
  type: CouponType;
  isSelected?: boolean;
  /** Gets nothing when the selected one is pressed. */
  onPress?: (coupon?: VoucherInfo) => void;
  isShowStatus?: boolean;
  backdropColor?: string;
  style?: StyleProp<ViewStyle>;
}

const BY_NAME: readonly CouponType[] = [CouponType.MyAccountCoupons, CouponType.ValidatedCoupons];

/** A coupon of the member's own. */
export function ECouponItem({
  coupon,
  type,
  isSelected = false,
  onPress,
  isShowStatus = false,
  backdropColor,
  style,
}: Props) {
  const { name, description, onlineExclusive } = coupon;
  const title = BY_NAME.includes(type) ? name : description;
  return (
    <Ticket
      {...testID(TestIds.btnCheckoutComponentsEcouponitemPressable1)}
      accessibilityLabel={title}
      isSelected={isSelected}
      style={style}
      isOff={statusOf(coupon) !== 'READY'}
      backdropColor={backdropColor}
      role={type === CouponType.MyAccountCoupons ? 'button' : undefined}
      onPress={onPress && (() => onPress(isSelected ? undefined : coupon))}
    >
      {onlineExclusive && <OnlineOnly />}
      <TicketTitle isSelected={isSelected}>{title}</TicketTitle>
      <View style={styles.rule} />
      <Validity voucher={coupon} isShowStatus={isShowStatus} />
    </Ticket>
  );
}

const styles = StyleSheet.create({ rule: { height: 1, backgroundColor: palette.line } });
