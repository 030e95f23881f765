import type { Tokens } from '@/services/account/records';
import { isServerError } from '@/services/http/HybrisErrorCodes';

interface Refusal {
  error_description?: string;
}
/** The authorization server's client rejects with the whole response, all other clients with its body. */
interface Failure {
  response?: { status: number; data?: Refusal };
  data?: Refusal;
  code?: string | number;
}
const asFailure = (failure: unknown) => (failure ?? {}) as Failure;

/** An answer without a token is a failure, even with status 200. */
export function requireAccessToken(answer: Tokens | undefined): Tokens & { access_token: string } {
  const { access_token } = answer ?? {};
  if (!access_token) throw { message: '', data: answer, code: answer?.errorCode };
  return { ...answer, access_token };
}

/**
 * Whether the server itself refused a login or token. Network errors, a full waiting room and server errors don't mean
 * that the credentials are wrong.
 */
export function isLoginRefusal(failure: unknown) {
  const { response, data, code } = asFailure(failure);
  const status = response?.status ?? (data && code);
  return status !== undefined && (Number.isNaN(Number(status)) || [400, 401].includes(Number(status)));
}

/** The server's reason for a refused login: a code, or "code|readable text". */
export function loginErrorOf(failure: unknown): string {
  const { response, data, code } = asFailure(failure);
  const description = data?.error_description ?? response?.data?.error_description ?? '';
  // A server error comes with a text such as "Internal Server Error", which is no reason to doubt the password.
  const isReason = description.includes('|') || !isServerError(response?.status ?? code);
  return isReason ? description : '';
}
