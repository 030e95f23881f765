import { memberHeaders } from '@/services/http/headers';

/** Headers that identify the member to the app's back end. */
export function getSessionTokenHeader(): Readonly<Record<string, string>> {
  const headers = memberHeaders();
  return Object.keys(headers).length ? headers : { X_APP_NAME: 'LMT HK' };
}
