import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import type { CartWsDTO } from '@/services/cart/records';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { isExpressMode } from '@/utils/cart/modes';

interface CodeReport {
  code: string;
  delivery_method: string;
}

/** Reports to analytics that a promotion code was entered. Returns the same fields for the report of a failure. */
export function reportPromotionCode(code: string, cart: CartWsDTO): CodeReport {
  const report = { code, delivery_method: isExpressMode(cart) ? 'home_express' : '' };
  UxcamEvents.couponCodeEvent(report);
  return report;
}

/** Reports to analytics that the shop has rejected a code, and returns the error codes to show. */
export function reportRejectedPromotionCode(failure: ApiError, report: CodeReport): readonly string[] {
  const fault = getHybrisErrorCode(failure);
  const message = mapHybrisErrorCodeToMessage(fault);
  FAEventLogger.sendErrorMessageEventLog({ message, error_code: fault });
  UxcamEvents.couponFailEvent({ ...report, errorMessage: message });
  const faults = failure.data?.errors?.flatMap(({ msgCode }) => msgCode ?? []) ?? [];
  return faults.length ? faults : [fault];
}
