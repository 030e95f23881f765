import { useSelector } from 'react-redux';
import type { RootState } from '@/store/reducers';

/** Whether shoppers have to wait: for the shop itself, or for their turn in its waiting room. Links wait meanwhile. */
export const useIsShopClosed = () =>
  useSelector(({ base, waitingroom }: RootState) =>
    Boolean(base.isMaintenance || waitingroom.queueItWebViewConfig.isVisible),
  );
