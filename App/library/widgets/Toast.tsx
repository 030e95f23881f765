/*
 * Shows a message until a timer or the toast itself hides it. The visible prop starts each
 * showing, isShown tracks whether the toast is up, and isDrawn keeps it mounted until onHidden
 * reports that hiding has finished.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { Image } from '@/components/kit/image';
import { library } from '@/components/theme/library';
import { Toast as KitToast } from '@/components/toast/Toast';
import { ComponentLibraryIcons } from './ComponentLibraryIcons';
import { ComponentLibraryStyles } from './ComponentLibraryStyles';

interface Props {
  visible?: boolean;
  message?: string;
  /** In seconds, at least 1. */
  duration?: number;
  /** "success", "failure" or "warning" */
  variant?: string;
  onDismiss?: () => void;
}

const backgroundColors: Partial<Record<string, string>> = library.toast;

/** The app's toast. It hides automatically, and then calls `onDismiss`. */
export function Toast({ visible = false, message = '', duration = 0, variant = '', onDismiss }: Props) {
  const [isShown, setIsShown] = useState(visible);
  const [wasVisible, setWasVisible] = useState(visible);
  // Copying the prop during rendering, not in an effect, avoids a frame with the old state. It
  // happens only when visible changes, so a toast that has expired stays hidden while the parent
  // still passes true.
  if (wasVisible !== visible) {
    setWasVisible(visible);
    setIsShown(visible);
  }
  // A hidden toast would still be reachable by keyboard, so it is unmounted.
  const [isDrawn, setDrawn] = useState(isShown);
  if (isShown && !isDrawn) setDrawn(true);
  const dismiss = () => {
    // The timer and onHide both end here; whichever comes second finds the toast hidden and does
    // not call onDismiss again.
    if (!isShown) return;
    setIsShown(false);
    onDismiss?.();
  };
  // Reads the latest dismiss without being a dependency, so a new onDismiss on each render does
  // not restart the timer.
  const expire = useEffectEvent(dismiss);
  // A duration of 0 gives 1 second, and 3 gives 3000 ms.
  const seconds = Math.max(1, duration);
  useEffect(() => {
    if (!visible) return undefined;
    const timer = setTimeout(() => expire(), 1000 * seconds);
    return () => clearTimeout(timer);
  }, [visible, seconds]);
  if (!isDrawn) return null;
  return (
    <KitToast
      visible={isShown}
      position={KitToast.positions.ABOVE_BOTTOMBAR}
      onHide={dismiss}
      onHidden={() => setDrawn(false)}
      backgroundColor={backgroundColors[variant] ?? library.toast.information}
    >
      <Image source={ComponentLibraryIcons.icon_info_white()} style={ComponentLibraryStyles.Toast.icon} /> {message}
    </KitToast>
  );
}
