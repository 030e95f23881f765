import type { ApiError } from '@/services/http/options';
import { FAEventLogger } from './FAEventLogger';

/** Reports a failed request, then rethrows the error. */
export async function withErrorReport<Answer>(answer: Promise<Answer>) {
  try {
    return await answer;
  } catch (error) {
    const { message, errorCode } = error as ApiError;
    FAEventLogger.sendErrorMessageEventLog({ message, error_code: errorCode });
    throw error;
  }
}
