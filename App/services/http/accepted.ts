import { getHybrisK7ErrorMessage } from './errorMessages';
import { isErrorCode } from './HybrisErrorCodes';
import type { ApiError } from './options';

type Body = NonNullable<ApiError['data']> & { errorCode?: unknown };

/** Gives back the answer, or fails with it when it holds a refusal: calls without the option `newApi` resolve with one. */
export function accepted<T>(answer: T): T {
  const body = (answer ?? {}) as Body;
  if (isErrorCode(body.errorCode)) throw answer;
  if (body.errors?.length) throw { data: body, message: getHybrisK7ErrorMessage(body.errors, '') } satisfies ApiError;
  return answer;
}
