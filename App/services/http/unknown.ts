import type { ApiError } from './options';

const TYPES: readonly unknown[] = ['UnknownIdentifierError', 'CMSItemNotFoundError'];

/** Whether a server says that there is no such thing. Any other refusal, such as of too many requests, says nothing of it. */
export const isUnknown = ({ code, data }: Partial<ApiError>) =>
  Number(code) === 404 || Boolean(data?.errors?.some(({ type }) => TYPES.includes(type)));

/** "There is no such thing" is an answer, because another try would not help. */
export const orNone = async <Answer>(answer: Promise<Answer>) =>
  answer.catch((error: ApiError) => {
    if (isUnknown(error)) return undefined;
    throw error;
  });
