import type { ApiError } from './options';

const TYPES: readonly unknown[] = ['UnknownIdentifierError', 'CMSItemNotFoundError'];

/**
 * Whether the server reports that something does not exist. Other refusals, such as for too many requests, don't mean
 * that.
 */
export const isNotFound = ({ code, data }: Partial<ApiError>) =>
  Number(code) === 404 || Boolean(data?.errors?.some(({ type }) => TYPES.includes(type)));

/**
 * Resolves to undefined if the requested thing does not exist. That is not a failure, because a retry would not help.
 */
export const ignoreNotFound = async <Answer>(answer: Promise<Answer>) =>
  answer.catch((error: ApiError) => {
    if (isNotFound(error)) return undefined;
    throw error;
  });
