import { useEffect } from 'react';
import { Platform } from 'react-native';
import { useSelector } from 'react-redux';
import { Telemetry } from '@/analytics/telemetry';
import { TTFD_TRACE_BASE } from '@/analytics/telemetry/events';
import { getStatusHeight } from '@/components/theme/StatusBarHelpers';
import { onNetworkChange } from '@/platform/network';
import { DeviceStore } from '@/platform/storage';
import { isPaying } from '@/platform/updates/useUpdates';
import { getMaintainPageConfig } from '@/services/base/maintenance';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import type { RootState } from '@/store/reducers';
import { useAppStateListener, isAppResumeFromBackground } from '@/utils/resume/appState';

const { dispatch } = AppStore;
const DEFAULT_HEIGHT = 25;

const loadConfig = () => void dispatch(BaseActions.getInitBuConfig());
const onStarShopping = () => {
  dispatch(BaseActions.setNewCustomerFlag(false));
  // The time spent in the guide does not count as start-up time.
  Telemetry.startTrace(TTFD_TRACE_BASE);
  loadConfig();
};

/**
 * The current stage of the start, which `App/store/session/startUp.ts` controls. This hook passes it the device's
 * events.
 */
export function useStartUp() {
  const stage = useSelector(({ startUp }: RootState) => startUp.stage);
  const storeActive = useSelector(({ startUp }: RootState) => startUp.storeActive);
  useEffect(() => {
    if (storeActive) loadConfig();
  }, [storeActive]);

  useEffect(
    () => onNetworkChange(({ type, isConnected }) => void dispatch(BaseActions.setConnection(type, isConnected))),
    [],
  );
  useAppStateListener((previous, next) => {
    if (!isAppResumeFromBackground(previous, next)) return;
    void getMaintainPageConfig().then((record) => {
      // The record may be outdated, because the shop has reopened since.
      if (record?.isMaintenance && !isPaying()) loadConfig();
    });
  });
  useEffect(() => {
    DeviceStore.removeItem('vantro_item_codes').catch(() => undefined);
    // Height of the phone's status bar, which covers part of the window. Browsers have none.
    if (Platform.OS !== 'web')
      getStatusHeight((height = DEFAULT_HEIGHT) => dispatch(BaseActions.setStatusBarHeight(height)));
  }, []);
  return { stage, connectAgain: loadConfig, onStarShopping };
}
