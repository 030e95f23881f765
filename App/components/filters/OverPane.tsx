import { useEffect, useEffectEvent, useRef, type ReactNode } from 'react';
import { addOverlay, type Overlay } from '@/components/popup/overlayList';

interface Props {
  /** Called by the back key. */
  onClose: () => void;
  children: ReactNode;
}

/** Renders its children above all screens while it is mounted, and updates them whenever its parent re-renders. */
export function OverPane({ onClose, children }: Props) {
  const overlay = useRef<Overlay>(undefined);
  const open = useEffectEvent(() => addOverlay(children, { level: 'popup', covers: true, onBack: onClose }));
  useEffect(() => {
    const opened = open();
    overlay.current = opened;
    return () => opened.remove();
  }, []);
  useEffect(() => overlay.current?.update(children));
  return null;
}
