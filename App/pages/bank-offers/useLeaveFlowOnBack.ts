import { useOverrideBack } from '@/components/kit/useOverrideBack';
import { Loading } from '@/components/loading/Loading';

/** Makes Back call `leave`. Each page of a flow replaces the previous one, so a finished step can't be reopened. */
export const useLeaveFlowOnBack = (leave: () => void) =>
  useOverrideBack(() => {
    // The shopper cannot leave before it is known whether something was paid.
    if (!Loading.isPinned()) leave();
  });
