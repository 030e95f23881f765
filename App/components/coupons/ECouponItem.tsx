import type { StyleProp, ViewStyle } from 'react-native';
import type { VoucherInfo } from '@/services/coupons/records';
import { isCouponReady } from '@/utils/coupons/validity';
import { TestIds, testID } from '@/utils/testIds';
import { CouponType } from './CouponType';
import { OnlineOnlyLabel, Ticket, TicketTitle, ExpiryDate, type TicketTestIds } from './Ticket';

interface Props {
  coupon: VoucherInfo;
  type: CouponType;
  isSelected?: boolean;
  /** Called with undefined when the selected one is pressed. */
  onPress?: (coupon?: VoucherInfo) => void;
  isShowStatus?: boolean;
  backdropColor?: string;
  ids?: TicketTestIds;
  style?: StyleProp<ViewStyle>;
}

const BY_NAME: readonly CouponType[] = [CouponType.MyAccountCoupons, CouponType.ValidatedCoupons];

/** One of the member's coupons. */
export function ECouponItem({
  coupon,
  type,
  isSelected = false,
  onPress,
  isShowStatus = false,
  backdropColor,
  ids = {},
  style,
}: Props) {
  const { name, description, onlineExclusive } = coupon;
  const title = BY_NAME.includes(type) ? name : description;
  return (
    <Ticket
      {...testID(TestIds.btnCheckoutComponentsEcouponitemPressable1)}
      isSelected={isSelected}
      style={style}
      isDisabled={!isCouponReady(coupon)}
      backdropColor={backdropColor}
      role={type === CouponType.MyAccountCoupons ? 'button' : undefined}
      onPress={onPress && (() => onPress(isSelected ? undefined : coupon))}
      lowerPart={<ExpiryDate voucher={coupon} isShowStatus={isShowStatus} ids={ids} />}
    >
      {onlineExclusive && <OnlineOnlyLabel id={ids.online} />}
      <TicketTitle isSelected={isSelected} id={ids.name}>
        {title}
      </TicketTitle>
    </Ticket>
  );
}
