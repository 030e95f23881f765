import type { ApiError } from './options';

/** The code of the text that is shown for errors without one of their own. */
export const GENERAL_HYBRIS_ERR_MSG = 'GENERAL_HYBRIS_ERR_MSG';

/** The server no longer knows the cart. */
export const CART_IS_GONE = 'E111033';

/** The message code of a failed call. */
export const getHybrisErrorCode = ({ data, code }: Partial<ApiError> = {}) =>
  data?.errors?.[0]?.msgCode ?? (code === undefined ? GENERAL_HYBRIS_ERR_MSG : `APP_response_${code}`);

/** Whether a failure's code is the platform's own word. Others leave open what has become of the request. */
export const isPlatformCode = (code: unknown) => /^E\d+$/.test(String(code));

/** Successful answers may hold a code too: 200, or none. */
export const isErrorCode = (code: unknown): code is string | number =>
  code !== undefined && code !== null && code !== '' && Number(code) !== 200;

/** The back ends also say no with "200 OK" and no code. */
export const saysNo = (body: unknown) => {
  const { success, result, returnString } = (body ?? {}) as Readonly<Record<string, unknown>>;
  return success === false || result === 'failure' || returnString === 'failure';
};

/** Whether a server has refused. Without an answer, or after a server error, the work may still have been done. */
export const isRefusal = ({ code, errorCode, data }: ApiError) =>
  Boolean(data?.errors?.length || errorCode) || saysNo(data) || (Number(code) >= 400 && Number(code) < 500);

/** Whether the shop is closed for a while. A page that says so opens automatically, so no other message is needed. */
export const isShopClosed = ({ code }: ApiError) => Number(code) === 503;

/** Whether the shopper is told of a failure anyway, without its caller: a closed shop, or a cart that no longer exists. */
export const isHandledGlobally = (failure: ApiError) =>
  isShopClosed(failure) || getHybrisErrorCode(failure) === CART_IS_GONE;
