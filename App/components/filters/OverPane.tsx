import { useEffect, useEffectEvent, useRef, type ReactNode } from 'react';
import { addOverlay, type Overlay } from '@/components/popup/overlayList';

interface Props {
  /** What the back key does. */
  onClose: () => void;
  children: ReactNode;
}

/** Lies over all screens and is redrawn with its owner, as long as it is there. */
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
