import axios, { type AxiosAdapter, type AxiosInstance, type AxiosRequestConfig } from 'axios';
import { Platform } from 'react-native';
import { EnvConfig } from '@/config/EnvConfig';
import { currentRoute } from '@/navigation/NavigationService';
import { isPageHidden } from '@/platform/pageVisibility';
import AppStore from '@/store/AppStore';
import { encodeFields } from './encoding';
import { encrypto } from './encrypto';
import { hasSenderLoggedOut, isOwnHost, setCommonHeaders, currentUserKey } from './headers';
import { httpReporters } from './httpReporters';
import type { ApiError, ApiRequest, Fields } from './options';
import { applyAkamaiHeader, getRequestPath } from './sensor';
import { settings } from './settings';
import { trackRequest } from './whenScreenLoaded';

type Settings = Omit<AxiosRequestConfig<unknown, unknown>, 'headers'> &
  Pick<ApiRequest, 'stopHandle' | 'isAnalytics' | 'isSecret' | 'isPublic' | 'shopper' | 'screen'> & {
    headers?: Readonly<Record<string, string>>;
  };
interface Given {
  params?: Fields;
}

const TIMEOUT = 30_000;
const FORM = { 'Content-Type': 'application/x-www-form-urlencoded' };
const JSON_BODY = { 'Content-Type': 'application/json' };

/** The waiting room responds to held calls with this status, which would otherwise count as a success. */
const HELD_STATUS = 268;

/** The path determines the host. */
function baseUrlOf({ url = '', isK7 }: ApiRequest) {
  const { APP_URL, AppSchema, WpSchema, HYBRIS_K7_URL, HybrisK7Schema } = EnvConfig;
  if (isK7) return HYBRIS_K7_URL;
  if (url.includes(AppSchema) || url.includes(WpSchema)) return APP_URL;
  if (/^https?:\/\//.test(url)) return '';
  return url.includes(HybrisK7Schema) ? HYBRIS_K7_URL : settings.defaultBaseUrl;
}

/** The bodies of logins and token requests contain credentials. */
export const loggableBody = ({ url = '', isSecret }: ApiRequest, body: unknown) =>
  isSecret || url.includes('/authorizationserver/') ? undefined : body;

/** Browsers reject requests with `keepalive` whose bodies, together with those in flight, exceed this size (bytes). */
const KEEPALIVE_LIMIT = 65_536;
let keepaliveSize = 0;

/**
 * Requests must still arrive if they are sent while the page is closing: only axios's "fetch" adapter supports
 * `keepalive`. Those that exceed the limit are sent without it, and arrive if the page stays open.
 */
const sendBeforeClosing: AxiosAdapter = async (request) => {
  const size = new Blob([String(request.data ?? '')]).size;
  const keepalive = keepaliveSize + size <= KEEPALIVE_LIMIT;
  const countedSize = keepalive ? size : 0;
  keepaliveSize += countedSize;
  try {
    return await axios.getAdapter('fetch', request)(Object.assign(request, { fetchOptions: { keepalive } }));
  } finally {
    keepaliveSize -= countedSize;
  }
};

/** Completes each request before it is sent. With `encode`, only its path is logged. */
export async function handleRequest(request: ApiRequest, encode = false): Promise<ApiRequest> {
  if (hasSenderLoggedOut(request)) throw { message: '' } satisfies ApiError;
  request.shopper ??= currentUserKey();
  request.metadata = { ...request.metadata, startTime: Date.now() };
  const { headers, url = '', method } = request;
  const { deviceToken } = AppStore.getState().base;
  const setSessionToken = () => {
    if (deviceToken && isOwnHost(request)) headers.set('x-session-token', deviceToken);
  };
  if (!url.includes('mapi'))
    httpReporters.breadcrumb(
      'Hybris API Request',
      encode
        ? { url: getRequestPath(request), method }
        : { headers: headers.toJSON(), url, method, data: loggableBody(request, request.data) },
    );

  if (request.isTokenRetryReplay) {
    request.isTokenRetryReplay = undefined;
    setSessionToken();
    await applyAkamaiHeader(request);
    return request;
  }
  if (!request.stopHandle) await completeRequest(request);
  // By default, browsers only send and store cookies for the page's own host, and phones for every server.
  request.withCredentials = isOwnHost(request);
  if (method !== 'get' && isPageHidden()) request.adapter = sendBeforeClosing;
  if (request.isUrgent && Platform.OS === 'web')
    Object.assign(request, { adapter: 'fetch', fetchOptions: { cache: 'no-store' } });
  setSessionToken();
  httpReporters.context(
    'HTTP REQUEST',
    method,
    encode ? getRequestPath(request) : `${request.baseURL ?? ''}${request.url ?? ''}`,
    String(headers.get('Accept-Language') ?? ''),
  );
  return request;
}

async function completeRequest(request: ApiRequest) {
  const { headers } = request;
  const body = request.data as (Given & { config?: { header?: Record<string, string> } }) | undefined;
  const params = request.params as Fields | undefined;
  const givenFields: Fields = { ...body?.params, ...params };
  const extraHeaders = { ...body?.params?.headerConfig?.headers, ...params?.headerConfig?.headers };
  Object.assign(request, body?.params?.$config, params?.$config);
  headers.set(extraHeaders);
  request.baseURL = baseUrlOf(request);

  if (request.encryption) encrypto(request);
  if (body?.config?.header) headers.set(body.config.header);
  setCommonHeaders(request, givenFields);
  await applyAkamaiHeader(request);
  if (headers.get('tryAgain')) {
    headers.delete('tryAgain');
    return;
  }
  if (!headers.has('X-Content-IV')) encodeFields(request);
  for (const [name, value] of Object.entries(request.header ?? {})) if (value) headers.set(name, value);
}

function createHttpClient(encode: boolean): AxiosInstance {
  const client = axios.create({
    timeout: TIMEOUT,
    validateStatus: (status) => status >= 200 && status < 300 && status !== HELD_STATUS,
  });
  client.interceptors.request.use((request) => handleRequest(request, encode));
  return client;
}

/** The axios instance behind `ApiClient`. Its responses are handled in `responses.ts`. */
export const http = createHttpClient(false);
/** For URLs that contain personal data or a key. */
export const unloggedHttp = createHttpClient(true);

interface Telemetry {
  attachHttp(client: AxiosInstance): void;
}
/** Lets the telemetry client measure all calls and record failures. */
export const wireApiTelemetry = (telemetry: Telemetry) => telemetry.attachHttp(http);

function send<T>(config: Settings) {
  const call: Settings = { ...config, shopper: currentUserKey(), screen: currentRoute()?.key };
  return trackRequest(http.request<T, T>(call));
}
const asJson = (config: Settings = {}): Settings => ({ ...config, headers: { ...JSON_BODY, ...config.headers } });

/**
 * The client for the shop's servers. Fields are passed as `params`, together with the call's options as `$config`.
 * Calls resolve to the response body or, with the option `newApi`, to an `ApiResult` of it.
 */
export const ApiClient = {
  get: <T>(url: string, { params }: Given = {}, config?: Settings) =>
    send<T>({ ...config, url, method: 'get', params }),
  /** Sends the fields form-encoded. */
  post: <T>(url: string, data: Given = {}, config?: Settings) =>
    send<T>({ ...config, url, method: 'post', data, headers: { ...FORM, ...config?.headers } }),
  patch: <T>(url: string, data: unknown, config?: Settings) =>
    send<T>({ ...config, url, method: 'patch', data, headers: { ...FORM, ...config?.headers } }),
  put: <T>(url: string, data: unknown, config?: Settings) => send<T>(asJson({ ...config, url, method: 'put', data })),
  delete: <T>(url: string, { params }: Given = {}, config?: Settings) =>
    send<T>(asJson({ ...config, url, method: 'delete', params })),
  json: <T>(url: string, body: unknown, config: Settings = {}) =>
    config.method === 'get'
      ? send<T>(asJson({ ...config, ...(body as Given), url }))
      : send<T>(asJson({ method: 'post', ...config, url, data: body })),
  /** Completes a prepared request again, and resends it. */
  request: <T>(prepared: ApiRequest) => trackRequest(http.request<T, T>(prepared)),
};
