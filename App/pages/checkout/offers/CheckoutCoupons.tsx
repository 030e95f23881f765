import { FlatList, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import EmptyList from '@/components/kit/EmptyList';
import { ListLoading } from '@/components/loading/ListLoading';
import { palette } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import type { OwnVoucher } from '@/store/cart/offersSlice';
import type { RootState } from '@/store/reducers';
import { getTime } from '@/utils/dates/dateFormat';
import { CheckoutCouponCard } from './CheckoutCouponCard';

const isCurrent = ({ startDate, endDate }: OwnVoucher) => (!startDate && !endDate) || Date.now() < getTime(endDate);

/** Read-only list of the cart's coupons. */
export default function CheckoutCoupons() {
  const coupons = useSelector(({ cart }: RootState) => cart.ecouponAndEvoucherList);
  const applied = useSelector(({ cart }: RootState) => cart.appliedEcouponAndEvoucher);
  const isBusy = useSelector(({ cart }: RootState) => cart.loading);
  const { fetching, couponListPageInfo } = useSelector(({ vip }: RootState) => vip);
  const { pageNo, pageSize, totalCount } = couponListPageInfo;
  return (
    <View style={styles.page}>
      <PrimaryHeader title={I18n.t('vip.eCouponTitle')} extraComponent={<HeaderBackground type="lmtBlue" />} />
      <FlatList
        data={fetching ? [] : coupons.filter(isCurrent)}
        renderItem={({ item }) => (
          <CheckoutCouponCard data={item} disableTouch={false} appliedEcouponAndEvoucher={applied} loading={isBusy} />
        )}
        ListEmptyComponent={
          fetching ? <ListLoading hasMore /> : <EmptyList showImage emptyWord={I18n.t('vip.noCoupon')} />
        }
        ListFooterComponent={fetching ? undefined : <ListLoading hasMore={pageNo * pageSize < totalCount} />}
        style={styles.list}
        contentContainerStyle={styles.content}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  list: { flex: 1, backgroundColor: palette.page },
  content: { ...centeredColumn, gap: 10, padding: 16, paddingBottom: 100 },
});
