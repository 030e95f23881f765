import type { Tokens } from '@/services/account/records';

interface Refusal {
  error_description?: string;
}
/** The authorization server's own client rejects with the answer inside, all others with the answer's body. */
interface Failure {
  response?: { status: number; data?: Refusal };
  data?: Refusal;
  code?: string | number;
}
const read = (failure: unknown) => (failure ?? {}) as Failure;

/** An answer without a token is a failure, even with status 200. */
export function granted(answer: Tokens | undefined): Tokens & { access_token: string } {
  const { access_token } = answer ?? {};
  if (!access_token) throw { message: '', data: answer, code: answer?.errorCode };
  return { ...answer, access_token };
}

/**
 * Whether the server itself said no to a login or token. A lost connection, a full waiting room or a server in trouble
 * says nothing about either.
 */
export function isLoginRefusal(failure: unknown) {
  const { response, data, code } = read(failure);
  const status = response?.status ?? (data && code);
  return status !== undefined && (Number.isNaN(Number(status)) || [400, 401].includes(Number(status)));
}

/** Why a login was refused, in the server's words: a code, or "code|text for people". */
export function descriptionOf(failure: unknown): string {
  const { response, data } = read(failure);
  return data?.error_description ?? response?.data?.error_description ?? '';
}
