/*
 * Hooks into an Axios client and turns its calls into telemetry events. The request interceptor
 * notes the start time in the request's `metadata`, and the response interceptors derive duration,
 * retries and failures from it and pass the events to `dispatch`. What depends on the app's state,
 * such as sampling, the network type and the time since the last resume, is asked for through
 * `options` when an event is built.
 */
import type { AxiosInstance } from 'axios';
import type { ApiRequest } from '@/services/http/options';
import type { EndpointCategoryRule, HttpCollector } from './client';
import {
  buildApiFailureParams,
  buildApiRetryParams,
  buildApiTimingParams,
  statusBucket,
  type Params,
  type TelemetryEvent,
} from './events';

interface Options {
  dispatch: (event: TelemetryEvent, params: Params) => void;
  shouldSampleTiming: () => boolean;
  networkType: () => string;
  categoryFor: (url?: string) => string;
  appEnvironment?: string;
  secondsSinceResume: () => number | undefined;
}

/** Request data that is kept across retries. */
interface Metadata {
  startedAt?: number;
  retryCount?: number;
  isTokenRefresh?: boolean;
  lastErrorType?: string;
}
interface Failure {
  code?: string;
  message?: string;
  config?: ApiRequest;
  response?: unknown;
}

const METHODS = ['POST', 'PUT', 'DELETE'];
const CANCELLED = 'ERR_CANCELED';
const NO_CONNECTION = new Set([
  'ECONNABORTED',
  'ERR_NETWORK',
  'ECONNREFUSED',
  'ECONNRESET',
  'ENETUNREACH',
  'ENETDOWN',
  'EHOSTUNREACH',
  'ENOTFOUND',
  'EAI_AGAIN',
]);

function errorTypeOf({ code = '', message = '' }: Failure) {
  // This must come before the lookup below, because ECONNABORTED is in that set too. With the
  // message "timeout of 5000ms exceeded" it is a connection_timeout, with one that doesn't mention
  // a timeout a connection_error.
  if (code === 'ETIMEDOUT' || (code === 'ECONNABORTED' && /timeout/i.test(message))) return 'connection_timeout';
  if (NO_CONNECTION.has(code)) return 'connection_error';
  return code === 'EPIPE' ? 'socket_exception' : 'unknown';
}

/**
 * The first matching rule that has a category wins. With rules for /checkout and /points in this
 * order, "/checkout/points" is 'checkout'. A missing URL or one without a match gives 'other'.
 */
export function categorizeEndpoint(url: string | undefined, rules: readonly EndpointCategoryRule[]) {
  // `search` ignores `lastIndex`, which `test` would remember from the last call.
  const rule = url && rules.find(({ test, category }) => category && url.search(test) >= 0);
  return rule ? rule.category : 'other';
}

/** Measures an HTTP client's calls, and reports those without a response. The client's results stay the same. */
export function createNetworkTelemetry(options: Options): HttpCollector {
  const { dispatch, networkType, appEnvironment } = options;
  const detach: (() => void)[] = [];

  // Merges the news into a new object and puts it on the request itself, where a retry with the
  // same request finds it. Called with {}, it just reads the current values.
  function updateMetadata(request: ApiRequest, news: Metadata): Metadata {
    const metadata = { ...request.metadata, ...news };
    return Object.assign(request, { metadata }).metadata;
  }
  // Methods are compared in upper case, and whatever isn't in `METHODS` is reported as GET,
  // including a missing method.
  const requestParams = ({ url, method = 'get' }: ApiRequest) => ({
    endpointCategory: options.categoryFor(url),
    httpMethod: METHODS.find((one) => one === method.toUpperCase()) ?? 'GET',
    networkType: networkType(),
    appEnvironment,
  });

  function reportDuration(request: ApiRequest, status?: number) {
    const { startedAt } = updateMetadata(request, {});
    // A request without a start time can't be measured, and sampling is consulted only for those
    // that can.
    if (startedAt === undefined || !options.shouldSampleTiming()) return;
    // The device's clock may be set back during a call, which would give a negative duration.
    const durationMs = Math.max(0, Math.round(Date.now() - startedAt));
    dispatch(
      'api_timing',
      buildApiTimingParams({ ...requestParams(request), durationMs, statusCode: statusBucket(status) }),
    );
  }
  function reportRetry(request: ApiRequest, outcome: 'succeeded' | 'exhausted') {
    const { retryCount: retryAttempt = 0, lastErrorType: errorType = 'unknown' } = updateMetadata(request, {});
    // A call that succeeded at the first attempt has a count of 0 and causes no retry event.
    if (retryAttempt > 0)
      dispatch('api_retry', buildApiRetryParams({ ...requestParams(request), outcome, retryAttempt, errorType }));
  }
  function reportFailure(failure: Failure) {
    const { config: request, code, response } = failure;
    // A cancelled call isn't a failure, and without a request there is nothing to describe.
    if (!request || code === CANCELLED) return;
    // This comes before the check for a response, so that refused requests are timed as well.
    reportDuration(request, (response as { status?: number } | undefined)?.status);
    // The HTTP client itself reports refused requests.
    if (response) return;
    const errorType = errorTypeOf(failure);
    // The error type is stored for `reportRetry`, which reads it below, or after a later attempt
    // has succeeded.
    const { retryCount = 0, isTokenRefresh = false } = updateMetadata(request, { lastErrorType: errorType });
    const secondsSinceResume = options.secondsSinceResume();
    dispatch(
      'api_failure',
      buildApiFailureParams({ ...requestParams(request), errorType, retryCount, isTokenRefresh, secondsSinceResume }),
    );
    reportRetry(request, 'exhausted');
  }

  return {
    attach({ interceptors }: AxiosInstance) {
      const request = interceptors.request.use((config) => {
        // Each attempt that passes here overwrites the start time, so the duration covers the last
        // attempt alone, while the retry count is kept.
        updateMetadata(config, { startedAt: Date.now() });
        return config;
      });
      const response = interceptors.response.use(
        (answer) => {
          reportDuration(answer.config, answer.status);
          reportRetry(answer.config, 'succeeded');
          return answer;
        },
        (failure: Failure) => {
          reportFailure(failure);
          // Without this, the rejection would become a success with an undefined answer.
          throw failure;
        },
      );
      // Each attached client adds its own undo step, so one `dispose` detaches them all.
      detach.push(() => {
        interceptors.request.eject(request);
        interceptors.response.eject(response);
      });
    },
    // `splice` empties the list as it returns it, so a second call ejects nothing.
    dispose: () => detach.splice(0).forEach((undo) => undo()),
  };
}
export type NetworkTelemetry = ReturnType<typeof createNetworkTelemetry>;
