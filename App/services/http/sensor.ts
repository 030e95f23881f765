import { FeatureFlags } from '@/config/FeatureFlags';
import { AkamaiBAP } from '@/platform/botManager';
import type { ApiRequest } from './options';

const HEADER = 'X-acf-sensor-data';
const NO_DATA = 'default-mobile';

/** The path without host, query string and trailing slash. */
export function getRequestPath({ url, baseURL = '' }: Pick<ApiRequest, 'url' | 'baseURL'>) {
  if (!url) return '';
  const full = url.startsWith('http') ? url : `${baseURL.replace(/\/$/, '')}/${url.replace(/^\//, '')}`;
  return full
    .replace(/^[a-z]+:\/\/[^/?#]*/i, '')
    .replace(/[?#].*$/, '')
    .replace(/\/$/, '');
}

/** In patterns, "*" and "{name}" match any one segment. */
export function shouldAddCustomHeader(request: Pick<ApiRequest, 'url' | 'baseURL'>, patterns: readonly string[]) {
  const path = getRequestPath(request).replace(/^\/api\/v2(?=\/|$)/, '');
  if (!path) return false;
  const segments = path.split('/');
  return patterns.some((entry) => {
    const pattern = entry.trim().split('/');
    return (
      pattern[0] === '' &&
      pattern.length === segments.length &&
      pattern.every((one, i) => (/^(\*|\{.*\})$/.test(one) ? Boolean(segments[i]) : one === segments[i]))
    );
  });
}

/** Time limit (ms) for the sensor. The client's own begins only once the request is sent. */
const TIMEOUT = 10_000;

export const getFreshSensorData = () =>
  new Promise<string>((resolve, reject) => {
    if (!AkamaiBAP.getSensorData) return reject(new Error('Akamai sensor module unavailable'));
    setTimeout(() => reject(new Error('Akamai sensor timed out')), TIMEOUT);
    AkamaiBAP.getSensorData((data) =>
      typeof data === 'string' && data.trim() && data !== NO_DATA
        ? resolve(data)
        : reject(new Error('Akamai sensor data unavailable')),
    );
  });

/** Fresh data from the bot manager's sensor, if the configuration requires it. */
export async function getAkamaiSensorData(request: ApiRequest) {
  request.headers.delete(HEADER);
  if (!request.url || !FeatureFlags.enableAkamaiBotManagerPremier()) return undefined;
  const wanted =
    !FeatureFlags.enableCustomAkamaiSensorApi() || shouldAddCustomHeader(request, FeatureFlags.headerXAcfWhiteList());
  if (!wanted) return undefined;
  try {
    return await getFreshSensorData();
  } catch (error) {
    // The error handler identifies the call by its request.
    throw Object.assign(error as Error, { config: request });
  }
}

export async function applyAkamaiHeader(request: ApiRequest) {
  if (request.stopHandle) return;
  const data = await getAkamaiSensorData(request);
  if (data) request.headers.set(HEADER, data);
}
