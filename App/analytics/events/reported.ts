import type { ApiError } from '@/services/http/options';
import { FAEventLogger } from './FAEventLogger';

/** Tells the reports when a request fails, and lets its caller know as well. */
export async function reported<Answer>(answer: Promise<Answer>) {
  try {
    return await answer;
  } catch (error) {
    const { message, errorCode } = error as ApiError;
    FAEventLogger.sendErrorMessageEventLog({ message, error_code: errorCode });
    throw error;
  }
}
