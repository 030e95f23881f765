import { useOnlyWayOut } from '@/components/kit/useOnlyWayOut';
import { Loading } from '@/components/loading/Loading';

/** Makes Back call `leave`. Each page of a flow replaces the previous one, so a finished step can't be reopened. */
export const useLeaveFlowOnBack = (leave: () => void) =>
  useOnlyWayOut(() => {
    // The shopper cannot leave before it is known whether something was paid.
    if (!Loading.isPinned()) leave();
  });
