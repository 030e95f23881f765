import { useOnlyWayOut } from '@/components/kit/useOnlyWayOut';
import { Loading } from '@/components/loading/Loading';

/**
 * Each page of a flow takes the place of the one before, which is over: so nothing leads back to it, neither here nor in
 * a browser's history.
 */
export const useWayOut = (leave: () => void) =>
  useOnlyWayOut(() => {
    // The shopper cannot leave before it is known whether something was paid.
    if (!Loading.isPinned()) leave();
  });
