import { useCallback, useEffect, useRef, useState } from 'react';
import { Platform } from 'react-native';
import { useSelector } from 'react-redux';
import { Telemetry } from '@/analytics/telemetry';
import { AppTrace, AppTraceActionType } from '@/analytics/telemetry/AppTrace';
import { TTFD_TRACE_BASE } from '@/analytics/telemetry/events';
import { shouldFirstTimeTutorialShow, updateShowMyListTutorPageShow } from '@/components/popup/tutorials';
import { FeatureFlags } from '@/config/FeatureFlags';
import { inLanguage, LANG } from '@/i18n';
import { handleDeeplinkJump } from '@/navigation/links/DeepLinkRouter';
import { appVersion } from '@/platform/build';
import { reportError } from '@/platform/errors';
import { CodePushSync } from '@/platform/updates/CodePushHelpers';
import { whenScreenLoaded } from '@/services/http/whenScreenLoaded';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import CustomModuleActions from '@/store/home/slice';
import NotificationActions from '@/store/notification/slice';
import type { RootState } from '@/store/reducers';
import { syncInsiderPushOptIn } from '@/store/session/insider';
import WishListActions from '@/store/wishlist/slice';
import { isHomePage } from '@/utils/links/webShop';
import { storage } from '@/utils/storage';
import { checkForceUpdate, showHardUpdatePopup, showSoftUpdatePopup } from './ForceUpdate';

const { dispatch, getState } = AppStore;

/** The version that introduced wishlists, which existing shoppers do not know yet. */
const WITH_LISTS = [7, 18] as const;
export function versionHasWishlists(version: string) {
  const [major = 0, minor = 0] = version.split('.').map(Number);
  return major > WITH_LISTS[0] || (major === WITH_LISTS[0] && minor >= WITH_LISTS[1]);
}

function showTutorials({ deliveryFilter, hasShownMyListTutor }: RootState['base']) {
  const lang = inLanguage(LANG);
  const setHasShownMyListTutor = () => void dispatch(BaseActions.setHasShownMyListTutor(true));
  if (deliveryFilter)
    shouldFirstTimeTutorialShow({
      lang,
      setDeliveryFilter: () => void dispatch(BaseActions.setDeliveryFilter(false)),
      setHasShownMyListTutor,
    });
  else if (!hasShownMyListTutor && versionHasWishlists(appVersion))
    updateShowMyListTutorPageShow({ lang, setHasShownMyListTutor });
}

/** Asks the shopper to update the app, if the shop requires or recommends that. */
export async function getForceUpdate({
  buConfig,
  androidMsg: [forcedMessage, optionalMessage] = [],
}: RootState['base']) {
  // The shop's settings name only versions and app stores for Android: an iPhone or a browser could never get past the
  // popup.
  if (Platform.OS !== 'android') return;
  const check = await checkForceUpdate(buConfig);
  const url = 'download_url' in check ? check.download_url : undefined;
  if (check.forceHardUpdate === 1) {
    if (forcedMessage) showHardUpdatePopup(forcedMessage, url);
  } else if (check.forceSoftUpdate === 1 && optionalMessage) showSoftUpdatePopup(optionalMessage, url);
}

/** The member's data on the page is known from the last visit; it is refreshed once everything else has loaded. */
async function refreshMember() {
  await whenScreenLoaded();
  if (getState().base.isLogin) {
    dispatch(AccountActions.getMemberPointBalance());
    dispatch(WishListActions.getWishList());
    dispatch(BaseActions.getProfile());
  }
  void CodePushSync();
}

/** Runs when the shopper first reaches the home page, but not if a link takes them elsewhere. */
function init() {
  const { base, notification } = getState();
  AppTrace.appInitTrace(AppTraceActionType.LANDED_TO_HOME);
  syncInsiderPushOptIn(FeatureFlags.disableInsider()).catch((error: unknown) => reportError(error, 'push opt-in'));
  // Crash reporting reads it at the next start, before there is any configuration.
  storage.set('sentryTracesSampleRate', String(base.buConfig?.SENTRY?.SENTRY_TRACES_SAMPLE_RATE ?? 0.1));
  if (!notification.homePageInit) dispatch(NotificationActions.setHomePageInit(true));
  dispatch(CustomModuleActions.getHomeInitConfig(() => void getForceUpdate(getState().base)));
  showTutorials(base);
  void refreshMember();
}

/** How long (ms) a link or notification has to open another screen before the home page starts. */
const TIMEOUT = 3000;

const linkIn = ({ notification, base }: RootState) => base.appOpenFromPush && notification.deeplink;
/** A link to the home page itself opens no other screen. */
const isOnTheWay = ({ notification: { deeplink }, base }: RootState) =>
  Boolean((deeplink && !isHomePage(deeplink)) || base.appOpenFromPush);

/**
 * Starts the home page once. If a link, a notification or the URL of another page has opened the app, that comes first,
 * and the home page waits until the shopper returns. Otherwise, it would report banners that nobody has seen. If they
 * have not left after a while, it starts anyway. Returns true while it waits.
 */
export function useHomeStart(isFocused: boolean) {
  const [isWaiting, setIsWaiting] = useState(
    () => !getState().notification.homePageInit && (!isFocused || isOnTheWay(getState())),
  );
  const isDue = useRef(true);
  const start = useCallback(() => {
    if (!isDue.current) return;
    isDue.current = false;
    setIsWaiting(false);
    init();
  }, []);

  const hasLeft = useRef(false);
  useEffect(() => {
    if (!isFocused) {
      hasLeft.current = true;
      return undefined;
    }
    if (hasLeft.current || !isWaiting) {
      // The time spent on other screens does not count as start-up time.
      if (isWaiting) Telemetry.startTrace(TTFD_TRACE_BASE);
      start();
      return undefined;
    }
    const timer = setTimeout(start, TIMEOUT);
    return () => clearTimeout(timer);
  }, [isFocused, isWaiting, start]);

  // The links of notifications that are tapped before the page is ready are stored here.
  const newestLink = useSelector(linkIn);
  useEffect(() => {
    const link = linkIn(getState());
    if (!link) return;
    dispatch(BaseActions.setAppOpenFromPush(false));
    dispatch(NotificationActions.setDeepLinkPath(null));
    handleDeeplinkJump(link);
  }, [newestLink]);

  return isWaiting;
}
