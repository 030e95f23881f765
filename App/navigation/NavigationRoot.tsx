import { useEffect, useMemo } from 'react';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { trackAppOpen } from '@/analytics/legacy/anyalytics';
import { SheetHost } from '@/components/sheet/SheetHost';
import { reportError } from '@/platform/errors';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { PushNotificationService } from '@/store/notification/PushNotificationService';
import type { RootState } from '@/store/reducers';
import { AppContext } from '@/utils/resume/AppContext';
import { useAppStateListener } from '@/utils/resume/appState';
import { useAppResumeFromBackgroundPrioritizedTasksListener } from '@/utils/resume/useAppResumeFromBackgroundPrioritizedTasksListener';
import { followLinks, followInitialLink } from './links/initialLink';
import './links/router';
import { NavigationHost } from './NavigationHost';

const { dispatch } = AppStore;
const refreshApp = { name: 'Configuration', callback: () => void dispatch(BaseActions.appResumeFromBackground()) };

/** Registers the device again with its new push token: the last registration may have had none. */
function registerToken({ token }: { token: string }) {
  if (token === AppStore.getState().base.fcmToken) return;
  dispatch(BaseActions.setFcmToken(token));
  dispatch(BaseActions.updateDeviceToken());
}

let hasBegun = false;
/** This component is mounted again whenever the start-up gate reopens, but the app has been opened only once. */
function handleFirstStart() {
  if (hasBegun) return;
  hasBegun = true;
  void followInitialLink();
  PushNotificationService.Configure(registerToken).catch((error: unknown) => reportError(error, 'push'));
}

/** Connects the screens with links, push messages and the app's state, once the start-up gate has opened. */
export function NavigationRoot() {
  const isFetching = useSelector(({ base }: RootState) => base.isFetchingAppResumeFromBackground);
  const appResumeFromBackgroundPrioritizedTasksListener = useAppResumeFromBackgroundPrioritizedTasksListener({
    topPriorityTask: refreshApp,
    isTopPriorityTaskFinished: isFetching === false,
    onQueuedTasksCompleted: () => void dispatch(BaseActions.setIsFetchingAppResumeFromBackground(null)),
  });
  const context = useMemo(
    () => ({ appResumeFromBackgroundPrioritizedTasksListener }),
    [appResumeFromBackgroundPrioritizedTasksListener],
  );

  useAppStateListener((_, next) => {
    if (next === 'background') dispatch({ type: 'BACKGROUND_APP' });
    if (next !== 'active') return;
    trackAppOpen();
    dispatch({ type: 'ACTIVE_APP' });
  });

  useEffect(() => {
    handleFirstStart();
    return followLinks();
  }, []);

  // `RootContainer` already keeps the bottom safe area free, so no screen has to.
  const around = useSafeAreaInsets();
  const insets = useMemo(() => ({ ...around, bottom: 0 }), [around]);

  return (
    <AppContext value={context}>
      <SheetHost>
        <SafeAreaInsetsContext value={insets}>
          <NavigationHost />
        </SafeAreaInsetsContext>
      </SheetHost>
    </AppContext>
  );
}
