/*
 * Shows the shop's large banners in a carousel and reports their views and taps. The page starts
 * with the shop's own current banners, and advertisements are merged in once their request is
 * answered. The carousel reports the current index back, which drives the counter badge and the
 * counting of views. An optional banner for all deals can trail the carousel, with events of its
 * own that are only sent while the carousel says that it is showing. The outer component remounts
 * everything when the set of current banners changes.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, blackAlpha, textStyles, whiteAlpha } from '@/components/theme';
import { useHeroBannerLayout } from '@/components/theme/DuoLayoutHooks';
import { getHeroBannerTrailingLayout } from '@/components/theme/ResponsiveLayout';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import { reportError } from '@/platform/errors';
import AppStore from '@/store/AppStore';
import CustomModuleActions from '@/store/home/slice';
import { runWhenIdle } from '@/utils/home/runWhenIdle';
import type { CustomModuleProps } from '../props';
import BannerCarousel from './carousel/BannerCarousel';
import {
  getFirebaseItem,
  isAdvertisement,
  isCurrent,
  mergeBanners,
  bannerImage,
  analyticsPromotionOf,
  type HeroBanner,
} from './heroBanners';
import { onClickBannerAction } from './onClickBannerAction';
import { useAllDealsBanner } from './useAllDealsBanner';

const { dispatch, getState } = AppStore;

/** The shop's large banners. Advertisements are inserted when they arrive. */
function useBanners(props: CustomModuleProps) {
  // Filtered once per mount, so the list cannot change under the carousel. When a banner begins or
  // expires, the key of HeroBannerModule causes a new mount.
  const [ownBanners] = useState(() => props.config.itemList.filter(isCurrent));
  const [banners, setBanners] = useState<readonly HeroBanner[]>(ownBanners);
  // Holds the props of the first render, so the effect can read them without depending on them.
  // Otherwise new props would request and report again.
  const initialProps = useRef(props);
  useEffect(() => {
    const { categoryCode, isFocus } = initialProps.current;
    let isMounted = true;
    const loadAdvertisements = CustomModuleActions.getMaterialHomeSlider(categoryCode, (advertisements) => {
      // An answer that arrives after unmounting is dropped. Without banners of the shop's own,
      // advertisements are neither shown nor reported.
      if (!isMounted || ownBanners.length === 0) return;
      const merged = mergeBanners(ownBanners, advertisements);
      setBanners(merged);
      // All banners go into one report, sent only now because their positions are not final until
      // the advertisements have been merged.
      FAEventLogger.sendFAViewPromotionEventlog(
        merged.map((banner, position) => getFirebaseItem(banner, initialProps.current, position)),
      );
      const [firstAdvertisement, ...others] = advertisements;
      // If it replaces a single banner on screen, its view is counted like any other.
      const isOnScreen = ownBanners.length === 1 && merged[0] === firstAdvertisement;
      if (firstAdvertisement && others.length === 0 && isFocus && !isOnScreen)
        FAEventLogger.sendVantroViewPromoLog(firstAdvertisement, getState().base.materialToken);
    });
    dispatch(loadAdvertisements);
    return () => {
      isMounted = false;
    };
  }, [ownBanners]);
  return banners;
}

function HeroBanners(props: CustomModuleProps) {
  const { lang, isFocus = false, buConfig, categoryNameEn } = props;
  const layout = useHeroBannerLayout();
  const banners = useBanners(props);
  const allDeals = useAllDealsBanner(props);
  const [index, setIndex] = useState(0);
  const [isComposite, setIsComposite] = useState(false);
  const pictures = useMemo(() => banners.map((banner) => bannerImage(banner, lang)), [banners, lang]);
  // Falls back from the alternative text to the label of the link, and then to an empty string, so
  // that each picture has a label at the same index.
  const labels = useMemo(
    () => banners.map(({ altText, targetConfigV2 }) => altText?.[lang] || targetConfigV2?.[lang]?.label || ''),
    [banners, lang],
  );

  // A view is counted once, when the banner becomes the current one.
  const counted = useRef<number>(undefined);
  // A single banner returns before its index is noted. If an advertisement then takes over index
  // 0, the index still counts as new and the view is counted. Only the last index is remembered,
  // so a banner that comes round again is counted again.
  useEffect(() => {
    const banner = banners[index];
    if (!banner || banners.length < 2 || !isFocus || counted.current === index) return;
    counted.current = index;
    if (isAdvertisement(banner)) FAEventLogger.sendVantroViewPromoLog(banner, getState().base.materialToken);
  }, [banners, index, isFocus]);

  const allDealsPromotion = useMemo(() => {
    if (!allDeals) return undefined;
    const { name, title, altText, startDate = '', endDate = '' } = allDeals;
    // The first name that is not empty wins. The fixed text at the end ensures that there is one.
    // The alternative text may be a plain string or one per language.
    const names = [name, title, typeof altText === 'string' ? altText : altText?.[lang], 'all deal banner'];
    return analyticsPromotionOf({
      name: names.find(Boolean),
      category: categoryNameEn,
      startDate,
      endDate,
      slotPosition: 'herobannerall',
      bannerPosition: 0,
    });
  }, [allDeals, lang, categoryNameEn]);
  // Waits until the trailing banner is showing on a focused page. The result of runWhenIdle serves
  // as the cleanup of the effect.
  useEffect(() => {
    if (!isFocus || !isComposite || !allDealsPromotion) return undefined;
    return runWhenIdle(() => FAEventLogger.sendFAViewPromotionEventlog([allDealsPromotion]));
  }, [isFocus, isComposite, allDealsPromotion]);

  // Own banners and advertisements share the click action, but only an advertisement passes on a
  // slot and a callback that reports the selection. An error while opening is reported and does
  // not reach the carousel.
  function openBanner(position: number) {
    const banner = banners[position];
    if (!banner) return;
    try {
      if (!isAdvertisement(banner)) {
        onClickBannerAction(banner, props, position, 'HomePage');
        return;
      }
      // The view of an advertisement beside the current banner has not been counted yet.
      if (position !== index) FAEventLogger.sendVantroViewPromoLog(banner, getState().base.materialToken);
      const slot = FAEventLogger.getVantroParams(banner.onShowEvent, banner.page_category, banner.page_index);
      onClickBannerAction(banner, props, position, 'HomePage', slot, () =>
        FAEventLogger.sendSelectPromotionEventLog(getFirebaseItem(banner, props, position)),
      );
    } catch (error) {
      reportError(error, 'hero banner');
    }
  }
  // The tap is reported only if the trailing banner is showing, because the badge leads here too.
  // The navigation happens in either case.
  function openAll() {
    if (isComposite && allDealsPromotion) FAEventLogger.sendSelectPromotionEventLog(allDealsPromotion);
    NavigationService.navigate('NewPromotionIndex', { items: { itemIndicator: banners }, heroBannerParam: props });
  }

  // This has to come after all the hooks, since their number must not change when banners appear.
  if (banners.length === 0) return null;
  // These place the badge. With a peek it sits 8 inside the card's inset, otherwise at 6% of the
  // page width, such as 24 for a width of 400. The shift is added while the trailing banner is
  // showing.
  const { peek, cardInset, pageWidth, viewportWidth } = layout;
  const shift = isComposite ? getHeroBannerTrailingLayout(layout).shift : 0;
  return (
    <View style={[styles.module, { width: viewportWidth }]}>
      <BannerCarousel
        carouselData={pictures}
        labels={labels}
        lang={lang}
        itemOnPressFunc={openBanner}
        setActiveIndexFunc={setIndex}
        isFocused={isFocus}
        trailingBanner={allDeals}
        trailingBannerOnPressFunc={openAll}
        setIsAllDealCompositeActiveFunc={setIsComposite}
      />
      {buConfig?.SYSTEM_CONFIG?.IS_UPFRONT_DEAL_ENABLED === true && (
        <Touchable
          accessibilityLabel={`${I18n.t('promotion.allDeals')}, ${index + 1}/${banners.length}`}
          visibleSize={24}
          onPress={openAll}
          style={[styles.badge, { right: (peek ? cardInset + 8 : 0.06 * pageWidth) + shift }]}
        >
          <Text style={styles.count}>{`${index + 1}/${banners.length}`}</Text>
          <View style={styles.holder}>
            <Text style={styles.arrow}>{'>'}</Text>
          </View>
        </Touchable>
      )}
    </View>
  );
}

/** Restarts when a banner begins or expires, because phones keep the page for days. */
export const HeroBannerModule = (props: CustomModuleProps) => (
  <HeroBanners key={String(props.config.itemList.map(isCurrent))} {...props} />
);

/**
 * The radii are half the heights, 12 of 24 and 8 of 16, which makes the badge a pill and the
 * holder of the arrow a circle.
 */
const styles = StyleSheet.create({
  module: { alignSelf: 'center', marginTop: 8, marginBottom: 16 },
  badge: {
    position: 'absolute',
    bottom: 8,
    height: 24,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingLeft: 8,
    paddingRight: 4,
    borderRadius: 12,
    backgroundColor: blackAlpha(0.5),
  },
  count: { ...textStyles.tag, color: palette.onDark },
  holder: {
    width: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: whiteAlpha(0.25),
  },
  arrow: { ...textStyles.finePrint, ...font('Roboto-Medium'), color: palette.onDark },
});
