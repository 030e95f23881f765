import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';

/** Says why no delivery slot could be found. */
export const deliverySlotError = (error?: Partial<ApiError>) => mapHybrisErrorCodeToMessage(getHybrisErrorCode(error));
