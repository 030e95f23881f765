/*
 * Shows the page where shoppers collect coupons, with its data taken from the Redux store. Each
 * time the page gains focus it requests the coupons and the banner page, and it requests the
 * coupons again when the store raises `grab`. The coupons are split into one section for each
 * type. Taps and the route's `openDetails` put a coupon ID into the store and open a single sheet,
 * which shows either a whole category or one coupon.
 */
import { useFocusEffect, useIsFocused, useRoute, type RouteProp } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { CouponDetailSheet, type CouponSheetSource } from '@/components/coupons/CouponDetailSheet';
import { FlashGrabCoupon } from '@/components/coupons/FlashGrabCoupon';
import { getComponentData, getContentSlots, LandingComponentPosition } from '@/components/coupons/GrabCouponHelpers';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { Image } from '@/components/kit/image';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Notice } from '@/components/kit/Notice';
import { useAnswer } from '@/components/kit/useAnswer';
import { AutoOpenSheet } from '@/components/sheet/AutoOpenSheet';
import { palette } from '@/components/theme';
import { useColumnMargin } from '@/components/theme/windowLayout';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import type { RouteParams } from '@/navigation/params';
import { CmsApi } from '@/services/home/CmsApi';
import AppStore from '@/store/AppStore';
import GrabCouponActions from '@/store/coupons/grabSlice';
import type { RootState } from '@/store/reducers';
import { mediaUrl } from '@/utils/cart/products';
import { CarouselN, type Banner } from './CarouselN';
import { CategorySheet } from './CategorySheet';
import { CouponSection } from './CouponSection';

const { dispatch } = AppStore;

/**
 * Defined outside the component, so effects can call it without listing it as a dependency, and
 * the retry button can use it directly.
 */
function loadCoupons() {
  dispatch(GrabCouponActions.getGrabCouponList('all'));
  dispatch(GrabCouponActions.getLandingCouponList('feature'));
}

/** The banners that the page's editors have placed above the coupons. */
function useBanners() {
  const page = useSelector(({ grabCoupon }: RootState) => grabCoupon.featuredBannerList);
  const slots = getContentSlots(page);
  // Only the first component at a position counts; the result is undefined if there is none.
  const firstIn = (position: string) => getComponentData(slots, position)?.[0] as Banner | undefined;
  const top = firstIn(LandingComponentPosition.GrabCouponBanner);
  const carousel = firstIn(LandingComponentPosition.GrabCouponBannerCarousel);
  // Splitting ' a b ' gives empty strings at both ends, which `filter(Boolean)` removes, leaving
  // 'a' and 'b'. Without it, the request would contain empty IDs and there would be too many
  // placeholders.
  const names = carousel?.banners?.split(/\s+/).filter(Boolean) ?? [];
  const componentIds = names.join(',');
  const { answer, state } = useAnswer({
    key: componentIds || undefined,
    isPublic: true,
    request: () => CmsApi.getHybrisCmsComponents({ componentIds, pageSize: 200 }),
  });
  // Placeholders for banners that are still loading, so that the coupons below don't move when they arrive.
  const awaited = state === 'loading' ? names.map(() => ({})) : [];
  // With three names, the carousel starts with three empty banners, which the answer then
  // replaces. If loading ends without an answer, the list is empty and the page leaves the
  // carousel out.
  return { top: mediaUrl(top?.media?.url), items: (answer?.component ?? awaited) as readonly Banner[] };
}

/** Opens only http(s) URLs; others could name a file on the device. */
const openBanner = ({ urlLink: value = '' }: Banner) => {
  // The check is anchored to the start and ignores case. A placeholder has no `urlLink`, so a tap
  // on it does nothing.
  if (/^https?:\/\//i.test(value)) handleModuleLink({ params: { contentType: 'INAPPURL', value } });
};

/** All coupons that shoppers can collect. */
export default function GrabCoupon() {
  const { openDetails, limitNum = 5 } = useRoute<RouteProp<RouteParams, 'GrabCoupon'>>().params ?? {};
  const {
    grabCouponList: coupons,
    grab,
    hasFailed,
    isLoadingApi,
  } = useSelector((state: RootState) => state.grabCoupon);
  const banners = useBanners();
  const isFocus = useIsFocused();
  const columnMargin = useColumnMargin();
  // Undefined means that no sheet is mounted. A `category` selects the list of that type; without
  // one, the sheet shows the coupon whose ID is in the store.
  const [sheet, setSheet] = useState<{ comeFrom: CouponSheetSource; category?: string }>();
  // Tells "not requested yet" from "loaded, but empty": in both cases the list is empty and
  // `isLoadingApi` is false. Without it, the empty notice would flash up before the first request
  // starts.
  const [hasAsked, setHasAsked] = useState(false);
  // Setting state while rendering makes React render again at once; the check of `hasAsked` keeps
  // this from repeating endlessly.
  if (isLoadingApi && !hasAsked) setHasAsked(true);

  // `useCallback` is needed because `useFocusEffect` runs again for each new function. An inline
  // one would send the requests after every render.
  useFocusEffect(
    useCallback(() => {
      loadCoupons();
      dispatch(GrabCouponActions.getFeaturedBanner());
    }, []),
  );
  // Lowering the flag runs this effect once more, and it then stops at the first check. If the
  // flag stayed up, the next change to true would go unnoticed.
  useEffect(() => {
    if (!grab) return;
    loadCoupons();
    dispatch(GrabCouponActions.setGrabAction(false));
  }, [grab]);

  // The ID goes to the store and the origin to local state, because the detail sheet receives only
  // `comeFrom` from this page.
  const openCoupon = ({ couponID = '', isCarousel = false }) => {
    dispatch(GrabCouponActions.setCouponId(couponID));
    setSheet({ comeFrom: isCarousel ? 'grabCouponCarousel' : 'grabCouponMain' });
  };
  const [linked, setLinked] = useState<string>();
  // Compares with the last parameter seen, so a link opens the sheet once: after closing, `linked`
  // still equals `openDetails` and nothing reopens. It starts as undefined, so an ID present at
  // the first render counts as a change too.
  if (linked !== openDetails) {
    setLinked(openDetails);
    if (openDetails) setSheet({ comeFrom: 'grabCouponMain' });
  }
  // Separate from the block above because a dispatch updates other components that read the store,
  // which must not happen while this one renders.
  useEffect(() => {
    if (openDetails) dispatch(GrabCouponActions.setCouponId(openDetails));
  }, [openDetails]);

  // The flag determines which sections exist and in which order. For the types A and B with
  // coupons only of B, A yields an empty array that `flatMap` removes, so one section remains.
  // Coupons of a type that the flag doesn't name get no section.
  const sections = FeatureFlags.getGrabCouponLandingDisplay().flatMap((type) => {
    const ownCoupons = coupons.filter(({ discountType }) => discountType === type);
    return ownCoupons.length > 0 ? [{ type, own: ownCoupons }] : [];
  });
  // Distinguishes a failed request from an empty result. Trying again reloads both coupon lists,
  // but not the banners.
  const renderEmpty = () =>
    hasFailed ? (
      <NetErrorButton onPress={loadCoupons} style={styles.retry} />
    ) : (
      <Notice image={Images.eCouponEmpty} title={I18n.t('grabCoupon_allNoCoupon')} />
    );
  return (
    <View style={styles.page}>
      <PrimaryHeader title={I18n.t('grabCoupon.title')} extraComponent={<HeaderBackground type="lmtBlue" />} />
      <ScrollView style={styles.body} contentContainerStyle={[styles.content, { paddingHorizontal: columnMargin }]}>
        {!!banners.top && <Image source={{ uri: banners.top }} accessibilityLabel="" style={styles.banner} />}
        {coupons.length === 0 ? (
          // Until then, the loading overlay covers the page.
          hasAsked && !isLoadingApi && <View style={styles.nothing}>{renderEmpty()}</View>
        ) : (
          <>
            <View style={styles.inset}>
              <FlashGrabCoupon comeFrom="grabCouponCarousel" limitNumber={limitNum} handleItemCallback={openCoupon} />
            </View>
            {banners.items.length > 0 && (
              <CarouselN itemList={banners.items} itemOnPress={openBanner} isFocus={isFocus} />
            )}
            <View style={styles.inset}>
              {sections.map(({ type, own }) => (
                <CouponSection
                  key={type}
                  type={type}
                  coupons={own}
                  openAll={() => setSheet({ comeFrom: 'grabCouponMain', category: type })}
                  handleItemCallback={openCoupon}
                />
              ))}
            </View>
          </>
        )}
      </ScrollView>
      {sheet && (
        <AutoOpenSheet snapPoints={['80%']} onClosed={() => setSheet(undefined)}>
          {sheet.category ? (
            <CategorySheet title={sheet.category} comeFrom={sheet.comeFrom} />
          ) : (
            <CouponDetailSheet comeFrom={sheet.comeFrom} />
          )}
        </AutoOpenSheet>
      )}
    </View>
  );
}

/**
 * The fixed aspect ratio reserves the banner's height before its image has loaded: 206 at a width
 * of 375.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.brand },
  body: { flex: 1, backgroundColor: palette.brand },
  content: { flexGrow: 1, gap: 16, paddingBottom: 40 },
  banner: { width: '100%', aspectRatio: 375 / 206 },
  inset: { gap: 16, marginHorizontal: 16 },
  nothing: {
    minHeight: 260,
    justifyContent: 'center',
    marginHorizontal: 16,
    borderRadius: 12,
    backgroundColor: palette.card,
  },
  retry: { paddingTop: 30 },
});
