import { useEffect, useEffectEvent, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { withErrorReport } from '@/analytics/events/withErrorReport';
import { useAnswer } from '@/components/kit/useAnswer';
import { useReturnCount } from '@/components/kit/useReturnCount';
import { FeatureFlags } from '@/config/FeatureFlags';
import type { RouteParams } from '@/navigation/params';
import { FlagshipStoreApi } from '@/services/flagship/FlagshipStoreApi';
import type { Store } from '@/services/flagship/records';
import { ignoreNotFound } from '@/services/http/notFound';
import { GoodsApi } from '@/services/product/GoodsApi';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import type { RootState } from '@/store/reducers';
import { bannersOf, readComponent, readStorePage } from '@/utils/flagship/storePage';
import { StoreMode } from '@/utils/flagship/storeQuery';
import { reportBannerViews } from './banners';

export interface StoreId {
  storeCode: string;
  storeMode: number;
}

const { FlagshipStore, SellerCenterStore } = StoreMode;
/** The default stores, for links without a code. */
const DEFAULT_STORES = { [FlagshipStore]: 'rozoravo', [SellerCenterStore]: 'dizederorado' };

/** Reads the store in a link. A code that consists of dots would change the path of a request. */
export function readStoreId({
  path,
  storeMode,
  storeCode = '',
}: NonNullable<RouteParams['FlagshipStoreScreen']>): StoreId {
  const mode = storeMode === SellerCenterStore || (path && path !== 'lf') ? SellerCenterStore : FlagshipStore;
  return { storeMode: mode, storeCode: /^\.{0,2}$/.test(storeCode) ? DEFAULT_STORES[mode] : storeCode };
}

export const getFlagshipStores = () => withErrorReport(FlagshipStoreApi.getFlagshipStoresAvenueList());

async function getStore({ storeCode, storeMode }: StoreId): Promise<Store | undefined> {
  if (storeMode === SellerCenterStore)
    return withErrorReport(ignoreNotFound(FlagshipStoreApi.getSellerCenterStoresStoreInfo(storeCode)));
  const { flagshipStores = [] } = await getFlagshipStores();
  return flagshipStores.find(({ code }) => code === storeCode);
}

/** A store's own data and, with `hasPage`, the content of its page. Both are reloaded on each visit. */
export function useFlagshipStore({ storeCode, storeMode }: StoreId, hasPage: boolean, routeFrom?: string) {
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const returnCount = useReturnCount();
  const isBrand = storeMode === FlagshipStore;
  const request = { refreshKey: returnCount, isPublic: true };
  const key = [storeMode, storeCode, lang].join(' ');
  const record = useAnswer({ ...request, key, request: () => getStore({ storeCode, storeMode }) });
  const page = useAnswer({
    ...request,
    key: hasPage ? key : undefined,
    request: () =>
      withErrorReport(
        ignoreNotFound(PromotionApi.getMultipleBrandPromotion(`/${isBrand ? 'lf' : 'lsc'}/${storeCode}`)),
      ),
  });
  const pageParts = useMemo(() => readStorePage(page.answer, storeMode), [page.answer, storeMode]);

  const ids = [...new Set([...pageParts.main, ...pageParts.featured, ...pageParts.strip, ...pageParts.squares])].join(
    ',',
  );
  const pictures = useAnswer({
    ...request,
    key: ids ? `${ids} ${lang}` : undefined,
    async request() {
      const { component = [] } = await withErrorReport(GoodsApi.getComponentAPI(ids));
      return component.map(readComponent);
    },
  });
  const banners = pictures.answer;
  const shownStore = useMemo(
    () => ({
      main: bannersOf(pageParts.main, banners),
      featured: bannersOf(pageParts.featured, banners),
      strip: bannersOf(pageParts.strip, banners),
      squares: bannersOf(pageParts.squares, banners),
    }),
    [pageParts, banners],
  );

  const included = record.answer?.includedBrands?.brands ?? [];
  const codes = included.flatMap(({ code }) => code || []).join(',');
  const needsBrands = !isBrand && FeatureFlags.flagshipFilterEmptyBrands() && codes !== '';
  // A supplier's record contains only the codes of its brands.
  const knownStore = useAnswer({
    ...request,
    key: needsBrands ? `${codes} ${lang}` : undefined,
    request: () => withErrorReport(PromotionApi.getMultipleBrandInfo({ codes, isSkipProductChecking: false })),
  });

  const report = useEffectEvent(() => {
    if (routeFrom) FAEventLogger.sendFAViewFlagshipLandingEventlog({ eventLabel: storeCode, entry: routeFrom });
  });
  useEffect(() => {
    if (isBrand) report();
  }, [isBrand, returnCount]);
  // Once per visit, even if the page itself is reloaded.
  const reportMain = useEffectEvent(() => reportBannerViews(shownStore.main));
  useEffect(() => {
    if (isBrand && banners) reportMain();
  }, [isBrand, banners]);

  const failed = [record, page, pictures, knownStore].filter(({ answer, state }) => !answer && state === 'failed');
  const isAwaited = ({ answer, state }: { answer?: unknown; state: string }) => !answer && state === 'loading';
  const isAbsent = ({ answer, state }: { answer?: unknown; state: string }) => !answer && state === 'loaded';
  return {
    store: record.answer,
    /** Waits for all parts of the header, because late ones would shift the content below. */
    isLoading: isAwaited(record) || (hasPage && isAwaited(page)) || (ids !== '' && isAwaited(pictures)),
    brands: pageParts.showsBrands ? (knownStore.answer?.brands ?? included) : [],
    background: pageParts.background,
    blocks: pageParts.blocks,
    ...shownStore,
    /** There is no such store. The list of stores may omit one that has a page. */
    isMissing: isAbsent(record) && isAbsent(page),
    /** Repeats all failed requests. Undefined if none has failed. */
    retry: failed.length > 0 ? () => failed.forEach(({ refresh }) => refresh()) : undefined,
  };
}
export type StoreContent = ReturnType<typeof useFlagshipStore>;
