import { K7_SCHEMA } from '@/config/schemas';
import { getDeviceUuid } from '@/platform/device';
import { reportError } from '@/platform/errors';
import { Sentry } from '@/platform/sdk/sentry';
import { memberNumberOf } from '@/services/http/headers';
import AppStore from '@/store/AppStore';
import { redactText } from '@/utils/redact';

/** The fields of the HTTP client's errors that are used in reports. */
export interface CallFailure {
  name?: string;
  isAxiosError?: boolean;
  /** Sends a report even though the app has handled the error. */
  debugLog?: boolean;
  config?: { url?: string; method?: string; headers?: object; params?: unknown; data?: unknown };
  request?: { status?: number };
  response?: { data?: unknown; status?: number };
}
interface Answer {
  error?: string;
  errors?: readonly { msgCode?: string }[];
}

const WAITING_ROOM = 310;

/** Replaces numbers by "*", so that calls of different customers are grouped, for example as "/users/*". */
function nameOf(url: string) {
  const start = url.lastIndexOf(K7_SCHEMA);
  const path = start < 0 ? url : url.slice(start + K7_SCHEMA.length);
  return path.replace(/\?[^?]*$/, '').replace(/\d+/g, '*');
}

function isWanted(path: string, codes: readonly (string | undefined)[]) {
  const settings = AppStore.getState().base.buConfig?.SENTRY;
  const isListed = (key: string, value?: string) =>
    Boolean(value) && String(settings?.[key]).split(',').includes(String(value));
  return (
    !isListed('SENTRY_API_IGNORE_PATH', path) && !codes.every((code) => isListed('SENTRY_API_IGNORE_ERROR_CODE', code))
  );
}

/** The reference number with which the bot protection identifies a blocked call. Its page contains it HTML-escaped. */
const referenceIn = (page: string) =>
  (/Reference([^][^<>Ps]*)/.exec(page)?.[1] ?? '')
    .replaceAll('&#32;', '')
    .replaceAll('&#46;', '.')
    .replaceAll('&#35;', '#')
    .trim();

function asError(failure: CallFailure, isAkamai: boolean, status: number): CallFailure {
  failure.isAxiosError = true;
  if (!isAkamai || failure instanceof Error) return failure;
  const { request, response, config } = failure;
  return Object.assign(new Error(`Akamai Error ${status}`), { name: 'AkamaiError', config, request, response });
}

/** Reports a failed call, unless the configuration excludes it. */
export function SentryCaptureAPIError(
  requestUrl: string | undefined,
  failure: CallFailure | undefined,
  extraTags: Readonly<Record<string, string>> = {},
) {
  if (!requestUrl || !failure || requestUrl.includes('/search/autocomplete/')) return;
  try {
    const { data } = failure.response ?? {};
    const { errors, error } = (data ?? {}) as Answer;
    const codes = errors?.length ? errors.map(({ msgCode }) => msgCode) : [error];
    const path = nameOf(requestUrl);
    const statusCode = failure.request?.status ?? failure.response?.status ?? 0;
    if (statusCode === WAITING_ROOM || !isWanted(path, codes)) return;

    const isAkamai = typeof data === 'string' && data.includes('Reference&#32;');
    Sentry.captureException(asError(failure, isAkamai, statusCode), {
      transaction: path,
      tags: {
        deviceId: getDeviceUuid(),
        cfId: memberNumberOf(AppStore.getState().base.profileInfo) || 'guest',
        errorCode: isAkamai ? referenceIn(data) : codes.join(','),
        statusCode,
        Akamai: isAkamai,
        ...extraTags,
      },
      contexts: { api_response: { request_url: redactText(requestUrl) } },
    });
  } catch (fault) {
    reportError(fault, 'crash reports');
  }
}
