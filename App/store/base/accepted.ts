import { getHybrisK7ErrorMessage } from '@/services/http/errorMessages';
import type { HybrisError } from '@/services/http/options';

interface Refusal {
  errorCode?: string | number;
  errors?: readonly HybrisError[];
}

/** Older calls resolve even when the server has refused: what they give then says so inside. */
export function accepted<T>(answer: T): T {
  const { errorCode, errors } = (answer ?? {}) as Refusal;
  if (errors?.length) throw { data: answer, message: getHybrisK7ErrorMessage(errors, '') };
  if (errorCode !== undefined && Number(errorCode) !== 200) throw answer;
  return answer;
}
