import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { useLatestLoad, type ShowProducts } from '@/components/product/row/useLatestLoad';
import { useIsOffline } from '@/store/base/useIsOffline';
import { selectDeliveryModeId } from '@/store/cart/selectors';
import type { RootState } from '@/store/reducers';
import type { CustomModuleProps } from '../props';

type Host = Pick<CustomModuleProps, 'pageIndex' | 'isFocus' | 'lang' | 'goodsNeedUpdateKey'>;

interface Tabs {
  firstTab?: number;
  /** If false, nothing is loaded for now, for example during express shopping. */
  mayLoad?: boolean;
  /** Whether to load again after a login, because members may pay less. */
  followsLogin?: boolean;
  /** `isFresh` ignores products that other modules have already loaded. */
  load: (tab: number, show: ShowProducts, isFresh: boolean) => void;
  /** Whether a tab shows products that only this member may see. */
  isPersonal?: (tab: number) => boolean;
}

/**
 * The products of a module, by tab. They are loaded when the module's page is focused, and again when the delivery
 * place changes, because other products are in stock there, or when the language changes.
 */
export function useProductTabs(
  { pageIndex, isFocus = false, lang, goodsNeedUpdateKey }: Host,
  { firstTab = 0, mayLoad = true, followsLogin = true, load, isPersonal }: Tabs,
) {
  // Only the home page has several pages.
  const isOnPage = useSelector(
    ({ customModuleStore }: RootState) => pageIndex === undefined || customModuleStore.homePageNumber === pageIndex,
  );
  const isLogin = useSelector(({ base }: RootState) => Boolean(base.isLogin));
  const isOffline = useIsOffline();
  const deliveryModeId = useSelector(selectDeliveryModeId);
  const [tab, setTab] = useState(firstTab);
  const { shown, startLoad } = useLatestLoad();

  // A search that failed without a connection is repeated once it is back. If another effect selects the first tab at the
  // same time, its load must be the newest, so this one comes first.
  const retry = useEffectEvent(() => {
    const isMissing = shown.load > 0 && shown.products === undefined;
    if (isMissing && isOnPage && isFocus && mayLoad) load(tab, startLoad(), false);
  });
  useEffect(() => {
    if (!isOffline) retry();
  }, [isOffline]);

  const loadFirst = (isFresh: boolean) => {
    setTab(firstTab);
    // Don't show the products of the previous tab under this one.
    load(firstTab, startLoad(tab === firstTab), isFresh);
  };
  const lastRequest = useRef<{ place?: string; lang: string }>(undefined);
  const lookAfter = useEffectEvent(() => {
    const isSame =
      lastRequest.current?.lang === lang && lastRequest.current.place === deliveryModeId && deliveryModeId !== '';
    // When the shopper comes back, a failed search is repeated. So is one that found nothing for this member yet, unless
    // they have selected another tab, which stays.
    if (isSame && (tab === firstTab ? shown.products : shown.products !== undefined)) return;
    lastRequest.current = { place: deliveryModeId, lang };
    loadFirst(false);
  });
  useEffect(() => {
    if (isOnPage && isFocus && mayLoad) lookAfter();
  }, [isOnPage, isFocus, mayLoad, isLogin, lang, deliveryModeId]);

  const lastKey = useRef(goodsNeedUpdateKey);
  const wasGuest = useRef(false);
  const renew = useEffectEvent(() => {
    if (lastKey.current === goodsNeedUpdateKey) return;
    lastKey.current = goodsNeedUpdateKey;
    const hasLoggedIn = isLogin && wasGuest.current;
    wasGuest.current = !isLogin;
    if (hasLoggedIn ? !followsLogin : !mayLoad) return;
    // The prices are also renewed when the page is pulled down and on another day. The selected tab then stays.
    if (hasLoggedIn) loadFirst(true);
    else load(tab, startLoad(true), true);
  });
  useEffect(() => {
    if (isOnPage) renew();
  }, [isOnPage, goodsNeedUpdateKey]);

  // The next member must not see what the last one has bought.
  const forget = useEffectEvent(() => {
    wasGuest.current = true;
    if (isPersonal?.(tab)) startLoad();
  });
  useEffect(() => {
    if (!isLogin) forget();
  }, [isLogin]);

  return {
    tab,
    isLogin,
    shown,
    selectTab: (next: number) => {
      if (next === tab) return;
      setTab(next);
      if (isOnPage) load(next, startLoad(), false);
    },
    /** For data that was missing when the tab was loaded. */
    reload: () => load(tab, startLoad(true), false),
  };
}
