/*
 * Reports visits to the home page and starts background requests from effects that watch the
 * store. Each effect waits for its own conditions, such as focus, tabs, a language or a login, and
 * runs again when one of its inputs changes. The requests for categories and personal data also
 * wait until the screen has loaded.
 */
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { TelemetryFacade } from '@/analytics/telemetry/TelemetryFacade';
import { inLanguage, LANG } from '@/i18n';
import { reportError } from '@/platform/errors';
import { DeviceStore } from '@/platform/storage';
import { whenScreenLoaded } from '@/services/http/whenScreenLoaded';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import CategoryActions from '@/store/category/slice';
import type { RootState } from '@/store/reducers';
import { EventEmitter } from '@/utils/EventEmitter';
import { getCurrentCategoryNameEn, sendPromotionAnalyticsEvent, sendScreenViewAnalyticsEvent } from './reports';

const FIRST_OPEN = 'callGA4FirstOpen';

/** Reports the first start of the app, once. */
async function reportFirstOpen() {
  // Needs the stored text 'true'. A missing value counts as already reported, so the flag has to
  // be set before this runs.
  if ((await DeviceStore.getItem(FIRST_OPEN)) !== 'true') return;
  // Written before the event is sent. If storing fails, nothing is reported, and a failure while
  // sending does not lead to a second report.
  await DeviceStore.setItem(FIRST_OPEN, 'false');
  FAEventLogger.sentFirstOpenApp();
}

/** Analytics of the home page, and data that is preloaded while the shopper is on it. */
export function useHomeAnalytics(isFocused: boolean) {
  const homeConfig = useSelector(({ customModuleStore }: RootState) => customModuleStore.homeConfig);
  const homePageNumber = useSelector(({ customModuleStore }: RootState) => customModuleStore.homePageNumber);
  const buConfig = useSelector(({ base }: RootState) => base.buConfig);
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const isLogin = useSelector(({ base }: RootState) => base.isLogin);
  const unreadCount = useSelector(({ account }: RootState) => account.unreadCount);
  // A boolean, so that a new configuration that still has tabs does not request the categories
  // again.
  const hasTabs = homeConfig.length > 0;

  useEffect(() => {
    // A return to the page, another tab, a new configuration or another language each count as a
    // new view.
    if (!isFocused || !hasTabs || !lang) return;
    TelemetryFacade.markHomeInteractive();
    sendScreenViewAnalyticsEvent(getCurrentCategoryNameEn(homeConfig, homePageNumber));
    sendPromotionAnalyticsEvent(homeConfig, homePageNumber, lang);
  }, [isFocused, hasTabs, homeConfig, homePageNumber, lang]);

  useEffect(() => {
    if (!buConfig) return;
    reportFirstOpen().catch((error: unknown) => reportError(error, 'first open'));
    AppStore.dispatch(BaseActions.setInsider(inLanguage(LANG)));
  }, [buConfig]);

  useEffect(() => {
    // Preloads the categories for the category tab, which requests them itself if the shopper gets there first.
    if (hasTabs && lang) void whenScreenLoaded().then(() => AppStore.dispatch(CategoryActions.getCategories()));
  }, [hasTabs, lang]);

  useEffect(() => {
    if (!isLogin) return undefined;
    // A logout or a change of language before the screen has loaded turns this off, so the
    // outdated run sends no request.
    let isWanted = true;
    void whenScreenLoaded().then(() => isWanted && AppStore.dispatch(AccountActions.getPersonalizedData()));
    return () => {
      isWanted = false;
    };
  }, [isLogin, lang]);

  useEffect(() => {
    // A count of 0 emits nothing, nor does a store update that leaves the count the same.
    if (unreadCount) EventEmitter.emit('showNoti');
  }, [unreadCount]);
}
