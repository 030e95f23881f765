import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { Telemetry } from '@/analytics/telemetry';
import { TTFD_TRACE_BASE } from '@/analytics/telemetry/events';
import { inLanguage, LANG, loadTexts } from '@/i18n';
import { reportError } from '@/platform/errors';
import { getInstallTime } from '@/platform/installTime';
import { onNetworkChange } from '@/platform/network';
import { DeviceStore } from '@/platform/storage';
import { AppDeviceApi } from '@/services/base/AppDeviceApi';
import { getBuConfigFromCms } from '@/services/base/getBuConfigFromCms';
import { getMaintainPageConfig, storeMaintenance } from '@/services/base/maintenance';
import { setLocalErrorMessageList } from '@/services/http/errorMessages';
import { setAppLang } from '@/services/http/language';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import type { RootState } from '@/store/reducers';
import { useAppStateListener, isAppResumeFromBackground } from '@/utils/resume/appState';
import { checkInternet, restoreSession } from './StartupSession';
import { loadWelcome } from './Welcome';

/** What stands in front of the shopper until the app does. */
export type Stage = 'detecting' | 'guide' | 'offline' | 'apiError' | 'ready' | 'maintenance';

const { dispatch, getState } = AppStore;

/** Says whether the shop is closed for maintenance. Without an answer the shop opens. */
async function checkMaintenance() {
  const answer = await AppDeviceApi.getMaintenance().catch(() => undefined);
  const isMaintenance = answer?.data?.isMaintenance;
  if (!answer?.data || typeof isMaintenance !== 'boolean') return false;
  void storeMaintenance(answer.data);
  dispatch(BaseActions.setMaintenance(isMaintenance));
  return isMaintenance;
}

const recordInstallTime = () =>
  getInstallTime().then(
    (time) => dispatch(BaseActions.getFirstInstall(time)),
    () => undefined,
  );

/** A lost connection is better explained in English than not at all. */
const textsOrEnglish = () => loadTexts().catch(() => undefined);

async function start(show: (next: Stage) => void) {
  show('detecting');
  const { newCustomerFlag, session } = getState().base;
  setAppLang(inLanguage(LANG, session?.lang));
  // The texts come while the shop is asked.
  void textsOrEnglish();
  if (newCustomerFlag) {
    // The home page reports the first opening, once the services have started.
    void DeviceStore.setItem('callGA4FirstOpen', 'true').catch(() => undefined);
    await Promise.all([loadWelcome(), loadTexts()]);
    show('guide');
    return;
  }

  const { isConnected, type } = await checkInternet();
  dispatch(BaseActions.setConnection(type, isConnected));
  if (!isConnected) {
    await textsOrEnglish();
    show('offline');
    return;
  }

  await restoreSession();
  void recordInstallTime();
  // Both answers are needed, so they are asked for together; the worker below takes this one.
  void getBuConfigFromCms().catch(() => undefined);
  const isMaintenance = await checkMaintenance();
  await loadTexts();
  setLocalErrorMessageList();
  if (isMaintenance) show('maintenance');

  let succeeded = false;
  const onSuccess = () => {
    succeeded = true;
    dispatch(BaseActions.setNetError(false));
    show('ready');
    if (isMaintenance) return;
    if (getState().base.isLogin) dispatch(BaseActions.updateMobileLastActive());
    dispatch(BaseActions.getConfigParam());
  };
  const onFailure = () => {
    // Nothing that fails later can take the running app away.
    if (succeeded) return;
    // The shop is not to blame for a connection that was lost meanwhile.
    if (getState().base.isConnected === false) {
      show('offline');
      return;
    }
    dispatch(BaseActions.setMaintenance(true));
    show('maintenance');
  };
  dispatch(BaseActions.getInitBuConfig(onSuccess, onFailure));
}

/** Leads from the first frame to the app: session, network, maintenance, configuration. */
export function useStartUp() {
  const storeActive = useSelector(({ startUp }: RootState) => startUp.storeActive);
  const [stage, setStage] = useState<Stage>('detecting');
  const attempt = useRef(0);

  const begin = useCallback(() => {
    const number = ++attempt.current;
    const show = (next: Stage) => {
      // Only the newest attempt decides what is shown, and maintenance lasts until the app is started again.
      if (number === attempt.current) setStage((now) => (now === 'maintenance' ? now : next));
    };
    start(show).catch((error: unknown) => {
      reportError(error, 'start-up');
      show('apiError');
    });
  }, []);

  useEffect(() => {
    if (storeActive) begin();
  }, [storeActive, begin]);

  /** Nothing is taken away from who is showing the member's card meanwhile. */
  const goOn = useEffectEvent(() => {
    if (stage === 'offline' && !getState().base.isQrCode) begin();
  });
  useEffect(
    () =>
      onNetworkChange(({ type, isConnected }) => {
        dispatch(BaseActions.setConnection(type, isConnected));
        if (isConnected) goOn();
        if (!isConnected) void textsOrEnglish().then(() => setStage((now) => (now === 'detecting' ? 'offline' : now)));
      }),
    [],
  );

  useEffect(() => void DeviceStore.removeItem('vantro_item_codes').catch(() => undefined), []);

  useAppStateListener((previous, next) => {
    if (!isAppResumeFromBackground(previous, next)) return;
    void getMaintainPageConfig().then((record) => {
      if (record?.isMaintenance) begin();
    });
  });

  const onStarShopping = () => {
    dispatch(BaseActions.setNewCustomerFlag(false));
    // The time spent in the guide does not count as start-up time.
    Telemetry.startTrace(TTFD_TRACE_BASE);
    begin();
  };
  return { stage, connectAgain: begin, onStarShopping };
}
