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

/** Whether a server has said no. Without an answer, or with one of a server in trouble, the work can be done all the same. */
export const isRefusal = ({ code, errorCode, data }: ApiError) =>
  Boolean(data?.errors?.length || errorCode) || saysNo(data) || (Number(code) >= 400 && Number(code) < 500);

/** Whether the shop is closed for a while. A page that says so opens by itself, and nothing more is to be said over it. */
export const isShopClosed = ({ code }: ApiError) => Number(code) === 503;

/** Whether the shopper hears of a failure without its caller: of a closed shop, or of a cart that is gone. */
export const isTold = (failure: ApiError) => isShopClosed(failure) || getHybrisErrorCode(failure) === CART_IS_GONE;
