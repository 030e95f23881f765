import type { ApiRequest } from './options';

export interface FailedCall {
  timestamp: string;
  url: string;
  method: string;
  status: number | string;
  message: string;
}

const MAX_FAILURES = 50;

let lostCalls = 0;
/** How many calls, except for analytics, have got no response since the app was started. */
export const lostCallCount = () => lostCalls;

/** The most recent failed calls, oldest first, for the event that shaking the phone sends. */
export const apiFailureCache: FailedCall[] = [];

interface Failure {
  config?: ApiRequest;
  response?: { status: number };
  code?: string;
  message?: string;
}

export function rememberFailure({ config, response, code, message = '' }: Failure) {
  if (!response && !config?.isAnalytics) lostCalls += 1;
  apiFailureCache.push({
    timestamp: new Date().toISOString(),
    // The query string can contain personal data.
    url: config?.url?.replace(/\?.*$/, '') ?? 'unknown',
    method: config?.method?.toUpperCase() ?? 'unknown',
    status: response?.status ?? code ?? 'network_error',
    message,
  });
  if (apiFailureCache.length > MAX_FAILURES) apiFailureCache.shift();
}
