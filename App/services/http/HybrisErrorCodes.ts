import type { ApiError } from './options';

/** Code of the fallback text for errors without their own. */
export const GENERAL_HYBRIS_ERR_MSG = 'GENERAL_HYBRIS_ERR_MSG';

export const CART_IS_GONE = 'E111033';

/** The message code of a failed call. */
export const getHybrisErrorCode = ({ data, code }: Partial<ApiError> = {}) =>
  data?.errors?.[0]?.msgCode ?? (code === undefined ? GENERAL_HYBRIS_ERR_MSG : `APP_response_${code}`);

/**
 * Whether the code comes from the platform itself. After other errors, it is unknown whether the request took effect.
 */
export const isPlatformCode = (code: unknown) => /^E\d+$/.test(String(code));

/** Successful answers can have a code too: 200 or an empty one. */
export const isErrorCode = (code: unknown): code is string | number =>
  code !== undefined && code !== null && code !== '' && Number(code) !== 200;

/** The back ends also report failures with "200 OK" and without an error code. */
export const isFailureBody = (body: unknown) => {
  const { success, result, returnString, status } = (body ?? {}) as Readonly<Record<string, unknown>>;
  return success === false || [result, returnString, status].includes('failure');
};

/** Whether the server refused the request. After a network or server error, it may still have taken effect. */
export function isRefusal({ code, data }: ApiError) {
  if (isServerError(code)) return false;
  const isClientError = Number(code) >= 400 && Number(code) < 500;
  return Boolean(data?.errors?.length) || isClientError || isFailureBody(data);
}

/** Whether the server had a technical problem. The back ends' own codes can be numbers too, such as 2400001. */
export const isServerError = (code: unknown) => /^5\d\d$/.test(String(code));

/**
 * Whether the shop is closed for maintenance. The maintenance page opens automatically, so no other message is needed.
 */
export const isShopClosed = ({ code }: ApiError) => Number(code) === 503;

/**
 * Whether the shopper is notified of a failure without the caller's help: the shop is closed, or the cart no longer
 * exists.
 */
export const isHandledGlobally = (failure: ApiError) =>
  isShopClosed(failure) || getHybrisErrorCode(failure) === CART_IS_GONE;
