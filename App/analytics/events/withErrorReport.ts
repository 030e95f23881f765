import { logError } from './logError';

/** Reports a failed request, then rethrows the error. */
export async function withErrorReport<Answer>(answer: Promise<Answer>) {
  try {
    return await answer;
  } catch (error) {
    logError(error);
    throw error;
  }
}
