import { useEffect, useEffectEvent, useRef, type ReactNode } from 'react';
import { addOverlay, type Overlay } from '@/components/popup/overlayList';

interface Props {
  /** Called by the back key. */
  onClose: () => void;
  /** Called if it disappears without its closing animation: a link has opened another screen, or it has failed. */
  onRemoved?: () => void;
  children: ReactNode;
}

/** Renders its children above all screens while it is mounted, and updates them whenever its parent re-renders. */
export function OverlayPortal({ onClose, onRemoved, children }: Props) {
  const overlay = useRef<Overlay>(undefined);
  const remove = () => {
    overlay.current?.remove();
    onRemoved?.();
  };
  const openOverlay = useEffectEvent(() =>
    addOverlay(children, { level: 'popup', isModal: true, onBack: onClose, onFail: remove }),
  );
  useEffect(() => {
    const handle = openOverlay();
    overlay.current = handle;
    return () => handle.remove();
  }, []);
  useEffect(() => overlay.current?.update(children));
  return null;
}
