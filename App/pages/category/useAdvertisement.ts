import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { callWhenMaterialFullScreenAdOnclick, callWhenMaterialFullScreenAdShow } from '@/analytics/events/promotions';
import type { HotBrand } from '@/services/category/records';
import type { MaterialBid } from '@/services/home/advertising';
import { BrandApi } from '@/services/promotions/BrandApi';
import AppStore from '@/store/AppStore';

/**
 * Holds back new content of a different size until its place is out of view or another screen is focused, because it
 * would shift what the shopper is looking at.
 */
export function useWithoutLayoutShift<Content>(
  newest: Content,
  roomOf: (content: Content) => number,
  isInSight: () => boolean,
): Content {
  const [visibleContent, setVisibleContent] = useState(newest);
  if (visibleContent !== newest && (roomOf(newest) === roomOf(visibleContent) || !isInSight()))
    setVisibleContent(newest);
  const latest = useRef(newest);
  useEffect(() => {
    latest.current = newest;
  }, [newest]);
  useFocusEffect(useCallback(() => () => setVisibleContent(latest.current), []));
  return visibleContent;
}

/** Keeps the first advertisement that arrives for a place. */
export function useAdvertisement(bid?: MaterialBid) {
  const [currentBid, setCurrentBid] = useState(bid);
  if (!currentBid && bid) setCurrentBid(bid);
  return currentBid;
}

export function reportAdView({ adm, pm }: MaterialBid) {
  const url = pm?.[0];
  const { materialToken } = AppStore.getState().base;
  if (url && materialToken)
    callWhenMaterialFullScreenAdShow(
      url,
      materialToken,
      FAEventLogger.getVantroParams(url, adm?.page_category, adm?.page_index),
    );
}

/** The brands of an advertisement, which contains only their codes. */
export function useSponsoredBrands(bid?: MaterialBid) {
  const [brands, setBrands] = useState<readonly HotBrand[]>([]);
  const advertisement = useAdvertisement(bid);
  const isReported = useRef(false);
  useFocusEffect(
    useCallback(() => {
      if (!advertisement || isReported.current) return;
      isReported.current = true;
      reportAdView(advertisement);
    }, [advertisement]),
  );
  useEffect(() => {
    const { adm: { item_codes: codes = [], page_category, page_index } = {}, pm, cm } = advertisement ?? {};
    if (codes.length === 0) return;
    const counted = { pm: pm?.[0], cm: cm?.[0], page_category, page_index };
    BrandApi.getBrandList({ codes: codes.join(',') }).then(
      (answer) =>
        setBrands(
          (answer.brands ?? [])
            .filter(({ code }) => code && codes.includes(code))
            .map((brand) => ({ ...brand, ...counted })),
        ),
      // The shop's own brands are shown even without them.
      () => undefined,
    );
  }, [advertisement]);
  return brands;
}

export function reportBannerAdClick({ adm, pm, cm }: MaterialBid) {
  const url = cm?.[0];
  const { materialToken } = AppStore.getState().base;
  if (url)
    callWhenMaterialFullScreenAdOnclick(
      url,
      materialToken,
      // From the same URL as for the view, so that both name the same plan.
      FAEventLogger.getVantroParams(pm?.[0], adm?.page_category, adm?.page_index),
    );
}
