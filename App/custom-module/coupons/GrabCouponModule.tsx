/*
 * Shows the home page's coupons in a coloured panel, or a banner from the CMS when there are none.
 * The coupons live in the store: a hook requests them on focus, on retry and after a coupon was
 * grabbed, and works out whether an empty list is already final. Until then a skeleton is shown. A
 * pressed coupon is put into the store before the detail sheet opens, while the heading and the
 * banner lead to the page with all coupons.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { GRAB_COUPON_LANDING } from '@/analytics/events/FAEventNames';
import { CouponDetailSheet } from '@/components/coupons/CouponDetailSheet';
import { FlashGrabCoupon, couponsAt } from '@/components/coupons/FlashGrabCoupon';
import { GrabCouponPage } from '@/components/coupons/GrabCouponHelpers';
import { ArrowRight } from '@/components/icons/ArrowRight';
import { GradientBackground } from '@/components/kit/GradientBackground';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { SkeletonBlocks } from '@/components/loading/SkeletonBlocks';
import { AutoOpenSheet } from '@/components/sheet/AutoOpenSheet';
import { palette, blackAlpha, featureColors, textStyles, whiteAlpha } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import type { CmsComponent } from '@/services/product/pageRecords';
import AppStore from '@/store/AppStore';
import { useRetryKey } from '@/store/base/useRetryKey';
import GrabCouponActions from '@/store/coupons/grabSlice';
import CustomModuleActions from '@/store/home/slice';
import type { RootState } from '@/store/reducers';
import { mediaUrl } from '@/utils/cart/products';
import type { CustomModuleProps } from '../props';

const { dispatch } = AppStore;

/**
 * Logs the landing event before it navigates. The panel's heading passes its limit along; the
 * empty banner passes no params.
 */
function openAll(params?: RouteParams['GrabCoupon']) {
  FAEventLogger.sendFAEventLog(GRAB_COUPON_LANDING, { eventLabel: GrabCouponPage.HOME_PAGE_COUPON_ZONE });
  NavigationService.navigate('GrabCoupon', params);
}

/** The coupons of the home page; undefined until it is known whether there are any. */
function useHomeCoupons(isFocus?: boolean) {
  const { homeCouponList, grab, isLoadingApi } = useSelector(({ grabCoupon }: RootState) => grabCoupon);
  const isScreenFocused = useIsFocused();
  // A value from the parent wins, including false; the screen's own focus counts only when the
  // parent passes none.
  const isFocused = isFocus ?? isScreenFocused;
  const retryKey = useRetryKey();
  // Requests the list whenever focus is gained and, while focused, whenever the retry key changes.
  // Losing focus runs the effect too, but sends nothing.
  useEffect(() => {
    if (isFocused) dispatch(GrabCouponActions.getGrabCouponList('homePage'));
  }, [isFocused, retryKey]);
  // The grab flag works as a one-time signal: the list is requested again and the flag reset, so
  // that the next grab can raise it again. The reset reruns this effect, which then stops at the
  // first line.
  useEffect(() => {
    if (!grab) return;
    dispatch(GrabCouponActions.getGrabCouponList('homePage'));
    dispatch(GrabCouponActions.setGrabAction(false));
  }, [grab]);

  // Follows the first load. Before the request starts, the loading flag is false just as it is
  // afterwards; without the awaited step, the empty banner would flash up at once. A flag going
  // false, true, false moves this through awaited, begun and over.
  const [load, setLoad] = useState<'awaited' | 'begun' | 'over'>('awaited');
  // State is set during render here, which makes React render again right away. The checks on the
  // current step keep this from looping, as no step is ever returned to.
  if (load === 'awaited' && isLoadingApi) setLoad('begun');
  if (load === 'begun' && !isLoadingApi) setLoad('over');
  const coupons = couponsAt(homeCouponList, 'homePage');
  // Coupons already in the store are shown without waiting for the load. An empty list is passed
  // on only once the load is over; before that, undefined stands for not known yet.
  return coupons.length > 0 || load === 'over' ? coupons : undefined;
}

/** Shown when there are no coupons at the moment. */
function EmptyBanner() {
  const [picture, setPicture] = useState<string>();
  useEffect(() => {
    // The answer may arrive after the banner has been removed, for instance because coupons turned
    // up; it is then ignored.
    let isMounted = true;
    const request = { componentIds: 'ECouponEmptyBannerComponent', pageSize: 200 };
    // Takes the first component of the answer. An empty answer or one without media leaves the
    // picture undefined, and nothing is drawn.
    const showBanner = ([banner]: readonly (CmsComponent & { media?: { url?: string } })[]) => {
      if (isMounted) setPicture(banner?.media?.url);
    };
    dispatch(CustomModuleActions.getHybrisCmsComponents(request, showBanner));
    return () => {
      isMounted = false;
    };
  }, []);
  if (!picture) return null;
  // The arrow function keeps the press event from being passed on as navigation params.
  return (
    <Touchable accessibilityLabel={I18n.t('grabCoupon_title')} onPress={() => openAll()} style={styles.place}>
      <Image source={{ uri: mediaUrl(picture) }} resizeMode="contain" style={styles.banner} />
    </Touchable>
  );
}

/** Coupons to collect, with a link to all of them. */
export default function GrabCouponModule({ config: { limitNum }, isFocus }: CustomModuleProps) {
  const coupons = useHomeCoupons(isFocus);
  const [isOpen, setIsOpen] = useState(false);
  // Undefined doesn't equal 0, so an unknown list goes on to the panel with its skeleton. The
  // return has to stay below the hooks.
  if (coupons?.length === 0) return <EmptyBanner />;
  // The sheet gets no coupon as a prop, so the ID is stored before it opens. A coupon without an
  // ID stores an empty string, which replaces the previous one.
  const openCoupon = (couponID = '') => {
    dispatch(GrabCouponActions.setCouponId(couponID));
    setIsOpen(true);
  };
  // The sheet is mounted only while open, and closing it resets the flag, so the next press mounts
  // a new one.
  return (
    <GradientBackground
      colors={featureColors.coupons.module}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 1 }}
      style={[styles.place, styles.panel]}
    >
      <Touchable onPress={() => openAll({ limitNum })} style={styles.header}>
        <Image source={Images.grabCoupon_module_icon} style={styles.icon} />
        <Text style={styles.title}>{I18n.t('grabCoupon_title')}</Text>
        <Text style={styles.all}>{I18n.t('viewAll')}</Text>
        <ArrowRight type="mid" color={palette.text} style={styles.arrow} />
      </Touchable>
      {!coupons && (
        <SkeletonBlocks count={3} containerStyle={styles.waiting} blockStyle={styles.coupon} itemsStyles={[]} />
      )}
      <FlashGrabCoupon
        comeFrom="grabCouponModule"
        moduleData={coupons}
        handleItemCallback={({ couponID }) => openCoupon(couponID)}
      />
      {isOpen && (
        <AutoOpenSheet snapPoints={['80%']} onClosed={() => setIsOpen(false)}>
          <CouponDetailSheet comeFrom="grabCouponModule" />
        </AutoOpenSheet>
      )}
    </GradientBackground>
  );
}

/**
 * The icon is positioned absolutely and takes no room in the header. It ends at 10 + 66 = 76, and
 * the title starts just behind it at 70 + 8 = 78.
 */
const styles = StyleSheet.create({
  place: { marginHorizontal: 10, marginBottom: 16 },
  panel: { minHeight: 205, borderRadius: 12 },
  header: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 6, paddingRight: 10, paddingLeft: 70 },
  icon: { position: 'absolute', top: -2, left: 10, width: 66, height: 44 },
  title: {
    ...textStyles.subheading,
    flex: 1,
    marginLeft: 8,
    color: palette.onDark,
    textShadowColor: blackAlpha(0.3),
    textShadowOffset: { width: 0, height: 0 },
    textShadowRadius: 3,
  },
  all: { ...textStyles.caption, color: palette.onDark },
  arrow: { width: 20, height: 20, borderRadius: 6, backgroundColor: palette.card },
  banner: { width: '100%', aspectRatio: 5.546875, borderRadius: 12 },
  waiting: { flexDirection: 'row', gap: 10, overflow: 'hidden', paddingHorizontal: 10 },
  coupon: { width: 128, height: 155, borderRadius: 12, backgroundColor: whiteAlpha(0.3) },
});
