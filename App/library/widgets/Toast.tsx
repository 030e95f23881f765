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

const grounds: Partial<Record<string, string>> = library.toast;

/** The app's toast. It hides automatically, and then calls `onDismiss`. */
export function Toast({ visible = false, message = '', duration = 0, variant = '', onDismiss }: Props) {
  const [shown, setShown] = useState(visible);
  const [before, setBefore] = useState(visible);
  if (before !== visible) {
    setBefore(visible);
    setShown(visible);
  }
  // A hidden toast would still be reachable by keyboard, so it is unmounted.
  const [isDrawn, setDrawn] = useState(shown);
  if (shown && !isDrawn) setDrawn(true);
  const dismiss = () => {
    if (!shown) return;
    setShown(false);
    onDismiss?.();
  };
  const expire = useEffectEvent(dismiss);
  const seconds = Math.max(1, duration);
  useEffect(() => {
    if (!visible) return undefined;
    const timer = setTimeout(() => expire(), 1000 * seconds);
    return () => clearTimeout(timer);
  }, [visible, seconds]);
  if (!isDrawn) return null;
  return (
    <KitToast
      visible={shown}
      position={KitToast.positions.ABOVE_BOTTOMBAR}
      onHide={dismiss}
      onHidden={() => setDrawn(false)}
      backgroundColor={grounds[variant] ?? library.toast.information}
    >
      <Image source={ComponentLibraryIcons.icon_info_white()} style={ComponentLibraryStyles.Toast.icon} /> {message}
    </KitToast>
  );
}
