import { useSelector } from 'react-redux';
import type { RootState } from '@/store/reducers';

/** Whether shoppers have to wait, because the shop is closed or they are in its waiting room. */
export const useIsShopClosed = () =>
  useSelector(({ base, waitingroom }: RootState) =>
    Boolean(base.isMaintenance || waitingroom.queueItWebViewConfig.isVisible),
  );
