import { useFocusEffect, useRoute, type RouteProp } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEventNames } from '@/analytics/uxcam/UxcamEventNames';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { isCountedInBadges, hasCouponOverview, sortVouchers, type Kind } from '@/components/coupons/wallet';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { PageSwiper, type PageSwiperRef } from '@/components/shell/PageSwiper';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import AppStore from '@/store/AppStore';
import VipActions from '@/store/coupons/slice';
import type { RootState } from '@/store/reducers';
import { CouponPage } from './CouponPage';
import { TabBar, type Tab } from './TabBar';

const tabData: readonly Tab<Kind>[] = [
  { key: 'COUPON', value: 'eCoupons' },
  { key: 'VOUCHER', value: 'eVouchers' },
];
const TAGS = { COUPON: UxcamEventNames.ECOUPON, VOUCHER: UxcamEventNames.EVOUCHER };
const SCREEN = { screen_class: 'others', screen_name: 'others_ecoupon', content_group: 'others' };

/** The member's coupons and e-vouchers, reloaded at each visit because they may have been used elsewhere. */
function useWallet(onVisit: () => void) {
  const { couponList } = useSelector(({ vip }: RootState) => vip);
  const vouchers = couponList && 'vouchers' in couponList ? couponList.vouchers : undefined;
  const [hasFailed, setHasFailed] = useState(false);
  const isKnown = useRef(false);
  useEffect(() => {
    isKnown.current = vouchers !== undefined;
  });
  const load = useCallback(() => {
    setHasFailed(false);
    const requestParams = { fields: 'FULL', isSkip3DotLoading: isKnown.current };
    AppStore.dispatch(VipActions.getCouponVoucherList(requestParams, undefined, () => setHasFailed(true)));
  }, []);
  useFocusEffect(
    useCallback(() => {
      load();
      onVisit();
    }, [load, onVisit]),
  );
  return { vouchers, hasFailed, load };
}

/** The member's coupons and e-vouchers, usable ones first. */
export default function Coupons() {
  const { contentType = '' } = useRoute<RouteProp<RouteParams, 'CouponList'>>().params ?? {};
  const wantsVouchers = contentType.includes('VOUCHER');
  const [kind, setKind] = useState<Kind>(wantsVouchers ? 'VOUCHER' : 'COUPON');
  const pages = useRef<PageSwiperRef>(null);
  const openTab = (next: Kind) => pages.current?.scrollTo(tabData.findIndex(({ key }) => key === next));
  const onVisit = useCallback(() => {
    FAEventLogger.sendScreenViewEvent(SCREEN, false);
    if (wantsVouchers) pages.current?.scrollTo(1);
  }, [wantsVouchers]);
  const { vouchers, hasFailed, load } = useWallet(onVisit);
  useEffect(() => UxcamService.setScreenTag(TAGS[kind]), [kind]);

  const counts = useSelector(hasCouponOverview) ? isCountedInBadges : () => true;
  const listOf = (couponType: Kind) => sortVouchers(vouchers?.filter(({ type }) => type === couponType));
  return (
    <View style={styles.page}>
      <PrimaryHeader title={I18n.t('vip.eCouponTitle')} extraComponent={<HeaderBackground type="lmtBlue" />} />
      <TabBar
        tabData={tabData}
        activeTab={kind}
        onTabChange={openTab}
        tabPill={({ key }) =>
          vouchers && (
            <Text style={[styles.count, key === kind && styles.chosen]}>{listOf(key).filter(counts).length}</Text>
          )
        }
      />
      <View style={styles.pages}>
        <PageSwiper
          ref={pages}
          index={wantsVouchers ? 1 : 0}
          loop={false}
          showsPagination={false}
          onIndexChanged={(index) => setKind(tabData[index]?.key ?? 'COUPON')}
        >
          {tabData.map(({ key }) => (
            <CouponPage key={key} kind={key} vouchers={vouchers && listOf(key)} retry={hasFailed ? load : undefined} />
          ))}
        </PageSwiper>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  pages: { flex: 1, backgroundColor: palette.page },
  count: {
    ...textStyles.tag,
    minWidth: 20,
    paddingHorizontal: 6,
    borderRadius: 8,
    overflow: 'hidden',
    textAlign: 'center',
    backgroundColor: palette.card,
  },
  chosen: { backgroundColor: palette.accent },
});
