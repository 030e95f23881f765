import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { addOverlay } from '@/components/popup/Overlays';
import type { RootState } from '@/store/reducers';
import { QueueItWebview } from './QueueItWebview';

/** Placed once beside the screens: while the shop is full, its queue lies over whatever was being done. */
export function WaitingRoom() {
  const isVisible = useSelector(({ waitingroom }: RootState) => waitingroom.queueItWebViewConfig.isVisible === true);
  useEffect(() => {
    if (!isVisible) return undefined;
    // The back key must not move the screens below.
    const page = addOverlay(<QueueItWebview />, { level: 'popup', covers: true, onBack: () => {} });
    return () => page.remove();
  }, [isVisible]);
  return null;
}
