import { memberHeaders } from '@/services/http/headers';

/** Identifies the member to the app's back end, in calls on their behalf. */
export function getSessionTokenHeader(): Readonly<Record<string, string>> {
  const headers = memberHeaders();
  return Object.keys(headers).length ? headers : { X_APP_NAME: 'LMT HK' };
}
