import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { addOverlay } from '@/components/popup/overlayList';
import type { RootState } from '@/store/reducers';
import { QueueItWebview } from './QueueItWebview';

/** The waiting room of a full shop. It is mounted once, beside the screens, and covers all of them. */
export function WaitingRoom() {
  const isVisible = useSelector(({ waitingroom }: RootState) => waitingroom.queueItWebViewConfig.isVisible === true);
  useEffect(() => {
    if (!isVisible) return undefined;
    // The back key must not move the screens below.
    const page = addOverlay(<QueueItWebview />, { level: 'popup', isModal: true, isAppWide: true, onBack: () => {} });
    return () => page.remove();
  }, [isVisible]);
  return null;
}
