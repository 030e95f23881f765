import { FlatList, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { GRAB_COUPON_LANDING } from '@/analytics/events/FAEventNames';
import CouponCard from '@/components/coupons/CouponCard';
import { CouponType, VoucherType } from '@/components/coupons/CouponType';
import { ECouponItem } from '@/components/coupons/ECouponItem';
import { GrabCouponPage } from '@/components/coupons/GrabCouponHelpers';
import { VoucherItem } from '@/components/coupons/VoucherItem';
import { hasCouponOverview, isVoucherUsable, type Kind } from '@/components/coupons/wallet';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Notice } from '@/components/kit/Notice';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { useColumnMargin } from '@/components/theme/windowLayout';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { VoucherInfo } from '@/services/coupons/records';
import { couponStatusOf } from '@/utils/coupons/validity';
import { TestIds } from '@/utils/testIds';
import { ECouponStatus } from './TabBar';

function Empty({ kind }: { kind: Kind }) {
  const navigation = useAppNavigation();
  if (kind === 'VOUCHER') return <Notice image={Images.eVoucherEmpty} title={I18n.t('ecouponevoucher.noEVoucher')} />;
  const emptyNotice = { image: Images.eCouponEmpty, title: I18n.t('ecouponevoucher.noECoupon') };
  if (!FeatureFlags.enableGrabCoupon()) return <Notice {...emptyNotice} />;
  return (
    <Notice
      {...emptyNotice}
      text={I18n.t('ecouponevoucher.noECoupon_otherCoupon')}
      label={I18n.t('ecoupnevoucher.noECoupon_exploreDeal')}
      ids={{ button: TestIds.btnVipEcouponsPressable1 }}
      onPress={() => {
        navigation.navigate('GrabCoupon');
        FAEventLogger.sendFAEventLog(GRAB_COUPON_LANDING, { eventLabel: GrabCouponPage.ECOUPON });
      }}
    />
  );
}

function Card({ voucher }: { voucher: VoucherInfo }) {
  const navigation = useAppNavigation();
  const isOver = ['EXPIRED', 'REDEEMED'].includes(couponStatusOf(voucher));
  const openDetails = isOver ? undefined : () => navigation.singlePush('ECouponEVoucherDetail', { coupon: voucher });
  const cardProps = { isShowStatus: true, backdropColor: palette.page, onPress: openDetails };
  return voucher.type === 'VOUCHER' ? (
    <VoucherItem {...cardProps} voucher={voucher} voucherType={VoucherType.VOUCHER_LIST} selectable={false} />
  ) : (
    <ECouponItem {...cardProps} coupon={voucher} type={CouponType.MyAccountCoupons} />
  );
}

interface Props {
  kind: Kind;
  /** Already sorted; undefined until they have loaded. */
  vouchers?: readonly VoucherInfo[];
  /** Set if they could not be loaded. */
  retry?: () => void;
}

/** All coupons of the member, or all e-vouchers. */
export function CouponPage({ kind, vouchers, retry }: Props) {
  const hasDetails = useSelector(hasCouponOverview);
  const columnMargin = useColumnMargin();
  const { bottom } = useSafeAreaInsets();
  if (!vouchers) return retry ? <NetErrorButton isPage onPress={retry} /> : null;
  const visibleVouchers =
    hasDetails && kind === 'VOUCHER' ? vouchers.filter(({ status }) => status !== 'INVALID') : vouchers;
  const firstUnusable = visibleVouchers.find((voucher) => !isVoucherUsable(voucher));
  return (
    <FlatList
      data={visibleVouchers}
      keyExtractor={({ voucherCode }, index) => voucherCode ?? String(index)}
      ListEmptyComponent={<Empty kind={kind} />}
      renderItem={({ item }) => (
        <View style={styles.item}>
          {item === firstUnusable && (
            <Text role="heading" aria-level={2} style={styles.heading}>
              {I18n.textOf(`vip.${ECouponStatus[1]?.value}`)}
            </Text>
          )}
          {hasDetails ? <Card voucher={item} /> : <CouponCard data={item} />}
        </View>
      )}
      contentContainerStyle={[styles.list, { paddingHorizontal: 16 + columnMargin, paddingBottom: 60 + bottom }]}
    />
  );
}

const styles = StyleSheet.create({
  list: { flexGrow: 1, gap: 8, paddingTop: 16 },
  item: { gap: 8 },
  heading: { ...textStyles.subheading, marginTop: 8 },
});
