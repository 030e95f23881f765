import { useOnlyWayOut } from '@/components/kit/useOnlyWayOut';
import { Loading } from '@/components/loading/Loading';

/**
 * Each page of a flow replaces the previous one, so neither Back nor the browser's history returns to a finished step.
 */
export const useWayOut = (leave: () => void) =>
  useOnlyWayOut(() => {
    // The shopper cannot leave before it is known whether something was paid.
    if (!Loading.isPinned()) leave();
  });
