import { useEffect, useRef, useState } from 'react';
import { DeviceEventEmitter } from 'react-native';
import { Popup } from '@/components/popup/Popup';
import { NavigationService } from '@/navigation/NavigationService';
import { useAppStateListener } from '@/utils/resume/appState';
import { reportError } from '../errors';
import { CODE_PUSH_PACKAGE_UPDATED, CodePushRestart, CodePushSync } from './CodePushHelpers';

/** Time (ms) for saving the last changes before a restart. */
const PAUSE = 300;
/** Time (ms) in which a tapped link or message opens its screen. An earlier restart would lose it. */
const LINK_ARRIVAL_TIME = 500;

function openScreens() {
  const { navigationRef } = NavigationService;
  return (navigationRef.isReady() && navigationRef.getRootState()?.routes) || [];
}
/** Until the shopper leaves the checkout, a restart could lose an order, or a bank's answer. */
export const isPaying = () => openScreens().some(({ name }) => name.startsWith('Checkout') || name === 'ScanAndGoScan');
/**
 * A restart would close screens above the tabs, such as a form that the shopper has left briefly to look up a code or a
 * photo.
 */
const isAtTabs = () => openScreens().every(({ name }) => name === 'Tab');

/**
 * Installs updates when this doesn't interrupt the shopper. Returns true while the app is about to restart and should
 * render nothing.
 */
export function useUpdates() {
  const [prepareRestart, setPrepareRestart] = useState(false);
  const suspendUpdate = useRef(false);

  function applyCodePush() {
    setPrepareRestart(true);
    setTimeout(() => {
      CodePushRestart().catch((error: unknown) => {
        setPrepareRestart(false);
        reportError(error, 'restart');
      });
    }, PAUSE);
  }

  useEffect(() => {
    const onInstalled = (isMandatory: boolean) => {
      if (!isMandatory || isPaying()) {
        suspendUpdate.current = true;
        return;
      }
      Popup.CodePushUpdatePopUp({
        animationType: 'slide',
        onOk(hidden) {
          applyCodePush();
          hidden();
        },
      });
    };
    const subscription = DeviceEventEmitter.addListener(CODE_PUSH_PACKAGE_UPDATED, onInstalled);
    return () => subscription.remove();
  }, []);

  useAppStateListener((previous, next) => {
    if (previous !== 'background' || next !== 'active') return;
    if (!suspendUpdate.current) void CodePushSync();
    else setTimeout(() => isAtTabs() && applyCodePush(), LINK_ARRIVAL_TIME);
  });

  return prepareRestart;
}
