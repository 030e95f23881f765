/*
 * Turns every way back into one function, `goBack`, which either returns to scanning at once or
 * opens a dialog whose confirmation calls `leave`. The back key reaches it through an effect
 * event, so one listener sees the latest props.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { onBackKey } from '@/platform/backKey';
import { ask } from './dialogs';

interface Options {
  /** Undefined where the next step leads out of the store. */
  toScanning?: () => void;
  leave: () => void;
}

/** Leads back a step, and asks before a basket is lost. */
export function useWayBack({ toScanning, leave }: Options) {
  const navigation = useAppNavigation();
  const isAsked = useRef(false);
  function goBack() {
    if (toScanning) return toScanning();
    if (isAsked.current) return undefined;
    // Set before the dialog opens, so repeated presses cannot stack dialogs; both buttons clear
    // it.
    isAsked.current = true;
    const free = () => void (isAsked.current = false);
    ask({
      title: 'scan.areYouSureTitle',
      content: 'scan.areYouSureContent',
      okText: 'scan.quit',
      cancelText: 'cancel',
      onOk() {
        free();
        leave();
      },
      onCancel: free,
    });
    return undefined;
  }
  const onBack = useEffectEvent(goBack);
  useEffect(() => {
    navigation.setOptions({ gestureEnabled: false });
    return onBackKey(() => {
      // A screen covered by another one stays mounted and must not answer the key.
      if (!navigation.isFocused()) return false;
      setTimeout(() => onBack());
      return true;
    });
  }, [navigation]);
  return goBack;
}
