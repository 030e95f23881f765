import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { AppState, Platform } from 'react-native';
import { Image } from '@/components/kit/image';
import { askForConfirmation } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { askForCameraPermission, mayUseCamera } from '@/platform/camera';
import { openSettings } from '@/platform/permissions/system';
import { useAppStateListener } from '@/utils/resume/appState';

type Access = 'unknown' | 'granted' | 'refused' | 'missing';

/** Web pages cannot open the browser's settings. They can only ask again, once the shopper has changed them. */
const hasSettings = Platform.OS !== 'web';

async function explainPermission(allow: () => void) {
  const isAllowed = await askForConfirmation({
    image: <Image source={Images.cameraPermission} style={{ width: 120, height: 90, marginBottom: 16 }} />,
    title: I18n.t('scan.permissionRequired'),
    content: I18n.t(hasSettings ? 'scan.allowCameraBeforeUsing' : 'scan.allowCameraInBrowser'),
    okText: I18n.t(hasSettings ? 'scan.manage' : 'tryAgain'),
    cancelText: I18n.t('cancel'),
  });
  if (isAllowed) allow();
}

/** Whether the camera may run now: only while its screen is visible, and only with the shopper's permission. */
export function useCameraAccess() {
  const isFocused = useIsFocused();
  const [isAppSeen, setAppSeen] = useState(AppState.currentState === 'active');
  useAppStateListener((_, next) => setAppSeen(next === 'active'));
  const isSeen = isFocused && isAppSeen;

  const [access, setAccess] = useState<Access>('unknown');
  const hasAsked = useRef(false);
  useEffect(() => {
    if (!isSeen) return undefined;
    let isOver = false;
    // The system's permission dialog covers the app for a moment. Returning from it must not open the next dialog.
    const requestAccess = hasAsked.current ? mayUseCamera : askForCameraPermission;
    hasAsked.current = true;
    requestAccess().then(
      (isAllowed) => !isOver && setAccess(isAllowed ? 'granted' : 'refused'),
      () => !isOver && setAccess('missing'),
    );
    return () => {
      isOver = true;
    };
  }, [isSeen]);

  const [allow] = useState(() => () => {
    if (hasSettings) openSettings().catch(() => undefined);
    else setAccess('granted');
  });
  useEffect(() => {
    if (access === 'refused') void explainPermission(allow);
  }, [access, allow]);

  return { isOn: isSeen && access === 'granted', access, setAccess, allow };
}
