import { redactText } from '@/utils/redact';

/** The remote switch for each event. Some events can't be switched off. */
export const EVENT_ENABLED_FLAG = {
  api_failure: 'api_failure_enabled',
  api_retry: 'api_retry_enabled',
  auth_logout: undefined,
  api_timing: 'api_timing_enabled',
  app_exit: undefined,
  metrickit: undefined,
  perf_trace: 'perf_trace_enabled',
  image_load: 'image_load_enabled',
} as const;
export type TelemetryEvent = keyof typeof EVENT_ENABLED_FLAG;
export const ALL_EVENTS = Object.keys(EVENT_ENABLED_FLAG) as readonly TelemetryEvent[];

/** The share of calls that are measured, in percent. */
export const API_TIMING_SAMPLE_PCT_KEY = 'api_timing_sample_pct';

/** The trace from the start of the app until the home page is interactive. */
export const TTFD_TRACE_BASE = 'normal_app_start_to_home_ttfd';
export const perfTraceName = (prefix: string, name: string) => `${prefix}_${name}`;

type Value = string | number | boolean | undefined;
export type Params = Readonly<Record<string, unknown>>;

/** Builds an event's parameters, always in this order, from an object with the same names in camel case. */
const createParamsBuilder =
  <Name extends string>(...names: readonly Name[]) =>
  (input: { readonly [Key in Name]?: Value }): Params =>
    Object.fromEntries(
      names.map((name) => [name.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`), input[name]]),
    );

export const buildApiFailureParams = createParamsBuilder(
  'errorType',
  'endpointCategory',
  'httpMethod',
  'networkType',
  'retryCount',
  'isTokenRefresh',
  'appEnvironment',
  'secondsSinceResume',
);
export const buildApiRetryParams = createParamsBuilder(
  'outcome',
  'retryAttempt',
  'errorType',
  'endpointCategory',
  'networkType',
);
export const buildAuthLogoutParams = createParamsBuilder('reason', 'networkType', 'hadPendingRetry');
export const buildApiTimingParams = createParamsBuilder(
  'endpointCategory',
  'httpMethod',
  'durationMs',
  'statusCode',
  'networkType',
  'appEnvironment',
);
export const buildAppExitParams = createParamsBuilder('reason', 'importance', 'appEnvironment');
export const buildMetricKitParams = createParamsBuilder('metric', 'value', 'exitReason', 'appEnvironment');
export const buildPerfTraceParams = createParamsBuilder('traceName', 'startType', 'durationMs', 'appEnvironment');
export const buildImageLoadParams = createParamsBuilder('outcome', 'hostBucket', 'appEnvironment');

/** The analytics service's limits for events. */
const GA4_MAX_PARAMS = 25;
const GA4_MAX_KEY_LEN = 40;
const GA4_MAX_VALUE_LEN = 100;

export const boolToInt = (value: boolean) => (value ? 1 : 0);

function encodeValue(value: unknown) {
  if (typeof value === 'boolean') return boolToInt(value);
  return typeof value === 'string' ? redactText(value).slice(0, GA4_MAX_VALUE_LEN) : value;
}

export const encodeParams = (params: Params): Params =>
  Object.fromEntries(
    Object.entries(params)
      .filter(([, value]) => value !== null && value !== undefined)
      .slice(0, GA4_MAX_PARAMS)
      .map(([name, value]) => [name.slice(0, GA4_MAX_KEY_LEN), encodeValue(value)]),
  );

/** Status codes that are reported individually. 310 is the waiting room. */
const TELLING = new Set([428, 429, 310]);

export function statusBucket(status?: number | null) {
  if (!status) return 'none';
  if (TELLING.has(status)) return String(status);
  const hundreds = Math.floor(status / 100);
  return [2, 4, 5].includes(hundreds) ? `${hundreds}xx` : 'none';
}
