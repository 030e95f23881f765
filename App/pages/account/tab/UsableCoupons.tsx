import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import CouponCard, { couponName } from '@/components/coupons/CouponCard';
import { CouponType, VoucherType } from '@/components/coupons/CouponType';
import { ECouponItem } from '@/components/coupons/ECouponItem';
import type { TicketTestIds } from '@/components/coupons/Ticket';
import { VoucherItem } from '@/components/coupons/VoucherItem';
import { hasCouponOverview, sortVouchers } from '@/components/coupons/wallet';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import type { VoucherInfo } from '@/services/coupons/records';
import { voucherCouponList } from '@/store/cart/selectors';
import { isCouponReady } from '@/utils/coupons/validity';
import { TestIds, testID } from '@/utils/testIds';

/** Usable coupons and vouchers, by expiry date. */
export const useUsableCoupons = () => sortVouchers(useSelector(voucherCouponList)).filter(isCouponReady);

const IDS: TicketTestIds = {
  online: TestIds.myAccountTextECouponEVoucherOnlineExclusive,
  name: TestIds.myAccountTextECouponEVoucherName,
  sign: TestIds.myAccountTextECouponEVoucherCurrency,
  date: TestIds.myAccountTextECouponEVoucherValidDate,
  expiring: TestIds.myAccountTextECouponEVoucherExprieText,
  week: TestIds.myAccountTextECouponEVoucherExprieDate,
  days: TestIds.myAccountTextECouponEVoucherAutoAppliedDate,
};

const MAX_WIDTH = 320;

function WhiteTicket({ coupon }: { coupon: VoucherInfo }) {
  const { singlePush } = useAppNavigation();
  const width = Math.min(useWindowDimensions().width * 0.72, MAX_WIDTH);
  const openCoupon = () => singlePush('ECouponEVoucherDetail', { coupon });
  return (
    <View {...testID(TestIds.myAccountButtonECouponEVoucherDetail)} style={{ width }}>
      {coupon.type === 'VOUCHER' ? (
        <VoucherItem
          voucher={coupon}
          voucherType={VoucherType.VOUCHER_LIST}
          selectable={false}
          onPress={openCoupon}
          ids={IDS}
          style={styles.ticket}
        />
      ) : (
        <ECouponItem
          coupon={coupon}
          type={CouponType.MyAccountCoupons}
          onPress={openCoupon}
          ids={IDS}
          style={styles.ticket}
        />
      )}
    </View>
  );
}

function ColouredTicket({ coupon }: { coupon: VoucherInfo }) {
  const { singlePush } = useAppNavigation();
  return (
    <Touchable accessibilityLabel={couponName(coupon)} onPress={() => singlePush('CouponDetail', { data: coupon })}>
      <CouponCard data={coupon} myAccount="myaccount" />
    </Touchable>
  );
}

/** Usable coupons and vouchers in a horizontal list, styled as in the wallet. Each opens its details. */
export function UsableCoupons({ maxCount }: { maxCount?: number }) {
  const coupons = useUsableCoupons().slice(0, maxCount);
  const Ticket = useSelector(hasCouponOverview) ? WhiteTicket : ColouredTicket;
  if (!coupons.length) return null;
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
      {coupons.map((coupon) => (
        <Ticket key={coupon.voucherCode} coupon={coupon} />
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  row: { gap: 10, paddingHorizontal: 16, paddingBottom: 12 },
  // The same height as its neighbours.
  ticket: { flexGrow: 1 },
});
