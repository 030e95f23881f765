import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';

/** The message to show if no delivery slot was found. */
export const deliverySlotError = (error?: Partial<ApiError>) => mapHybrisErrorCodeToMessage(getHybrisErrorCode(error));
