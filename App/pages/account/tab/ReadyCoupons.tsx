import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { CouponType, VoucherType } from '@/components/coupons/CouponType';
import { ECouponItem } from '@/components/coupons/ECouponItem';
import { VoucherItem } from '@/components/coupons/VoucherItem';
import { voucherCouponList } from '@/store/cart/selectors';
import type { RootState } from '@/store/reducers';
import { statusOf } from '@/utils/coupons/validity';

/** What ends first comes first. */
export const useReady = () =>
  useSelector(voucherCouponList)
    .filter((voucher) => statusOf(voucher) === 'READY')
    .toSorted((one, other) => (one.endDate ?? '').localeCompare(other.endDate ?? ''));

/** Whether the coupons that can be used have a card of their own. */
export const useOverview = () =>
  useSelector(({ base }: RootState) => base.buConfig?.MYACCOUNT?.ENABLE_ECOUPON_EVOUCHER_OVERVIEW === true);

const WIDEST = 320;

/** The coupons and vouchers that can be used, side by side; each leads to its own page. */
export function ReadyCoupons({ most }: { most?: number }) {
  const ready = useReady().slice(0, most);
  const { singlePush } = useAppNavigation();
  const width = Math.min(useWindowDimensions().width * 0.72, WIDEST);
  if (!ready.length) return null;
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
      {ready.map((coupon) => {
        const open = () => singlePush('ECouponEVoucherDetail', { coupon });
        return (
          <View key={coupon.voucherCode} style={{ width }}>
            {coupon.type === 'VOUCHER' ? (
              <VoucherItem voucher={coupon} voucherType={VoucherType.VOUCHER_LIST} selectable={false} onPress={open} />
            ) : (
              <ECouponItem coupon={coupon} type={CouponType.MyAccountCoupons} onPress={open} />
            )}
          </View>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ row: { gap: 10, paddingHorizontal: 16, paddingBottom: 12 } });
