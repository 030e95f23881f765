import { memberHeaders } from '@/services/http/headers';

/** Says who the member is to those calls of the app's back end that act for one. */
export function getSessionTokenHeader(): Readonly<Record<string, string>> {
  const headers = memberHeaders();
  return Object.keys(headers).length ? headers : { X_APP_NAME: 'LMT HK' };
}
