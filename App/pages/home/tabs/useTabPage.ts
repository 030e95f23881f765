import { useEffect, useRef } from 'react';
import type { ModuleLanguage } from '@/services/home/records';
import AppStore from '@/store/AppStore';
import { useRetryKey } from '@/store/base/useRetryKey';
import SearchActions from '@/store/search/slice';
import type { HomeTabRoute } from '@/utils/home/tabs';

const cmsLanguages = { en: 'en_HK', zt: 'zh_HK' };
export const cacheKeyOf = (lang: ModuleLanguage, pageLabelOrId = '') => `${cmsLanguages[lang]}:${pageLabelOrId}`;

interface Tab {
  route?: HomeTabRoute;
  activeIndex: number;
  lang: ModuleLanguage;
  cmsRefreshKey: number;
}

/**
 * Loads the commerce platform's content for the current tab. At the start, that of the first tab has already been
 * loaded.
 */
export function useTabPage({ route, activeIndex, lang, cmsRefreshKey }: Tab) {
  const isAtStart = useRef(true);
  const pageLabelOrId = route?.pageLabelOrId;
  const retryKey = useRetryKey();
  const firstRetryKey = useRef(retryKey);
  useEffect(() => {
    // The first tab's content may have been lost with the connection.
    const wasOffline = retryKey !== firstRetryKey.current;
    if (activeIndex > 0 || cmsRefreshKey > 0 || wasOffline) isAtStart.current = false;
    if (isAtStart.current || !pageLabelOrId) return;
    const cacheKey = cacheKeyOf(lang, pageLabelOrId);
    const { loading, refreshing } = AppStore.getState().search.cmsResponseByPage[cacheKey] ?? {};
    if (loading || refreshing) return;
    AppStore.dispatch(SearchActions.getCmsResponseByPage({ cacheKey, pageLabelOrId, lang: cmsLanguages[lang] }));
  }, [activeIndex, cmsRefreshKey, lang, pageLabelOrId, retryKey]);
}
