import type { ApiError } from './options';

/** The code of the text that is shown for errors without one of their own. */
export const GENERAL_HYBRIS_ERR_MSG = 'GENERAL_HYBRIS_ERR_MSG';

/** The message code of a failed call. */
export const getHybrisErrorCode = ({ data, code }: Partial<ApiError> = {}) =>
  data?.errors?.[0]?.msgCode ?? (code === undefined ? GENERAL_HYBRIS_ERR_MSG : `APP_response_${code}`);

/** Successful answers may hold a code too: 200, or none. */
export const isErrorCode = (code: unknown): code is string | number =>
  code !== undefined && code !== null && code !== '' && Number(code) !== 200;
