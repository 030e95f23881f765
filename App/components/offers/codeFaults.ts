import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';

/** Reports that the shop does not take a typed code. Gives the codes of what is wrong with it. */
export function codeFaults(failure: ApiError, report: { code: string; delivery_method: string }): readonly string[] {
  const fault = getHybrisErrorCode(failure);
  const message = mapHybrisErrorCodeToMessage(fault);
  FAEventLogger.sendErrorMessageEventLog({ message, error_code: fault });
  UxcamEvents.couponFailEvent({ ...report, errorMessage: message });
  const faults = failure.data?.errors?.flatMap(({ msgCode }) => msgCode ?? []) ?? [];
  return faults.length ? faults : [fault];
}
