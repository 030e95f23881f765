import { EnvConfig } from '@/config/EnvConfig';
import { FeatureFlags } from '@/config/FeatureFlags';
import AppStore from '@/store/AppStore';
import { memberNumberOf } from './headers';
import { httpReporters } from './httpReporters';
import type { ApiRequest } from './options';

const isHybrisApiRequest = ({ url = '', baseURL = '' }: ApiRequest) => {
  const address = baseURL + url;
  const { HYBRIS_K7_URL, HybrisK7Schema } = EnvConfig;
  return address.includes(HybrisK7Schema) || Boolean(HYBRIS_K7_URL && address.startsWith(HYBRIS_K7_URL));
};

/** Reports calls to the commerce platform that take longer than the configured threshold. */
export function logSlowHybrisApiToFirebase(
  request: ApiRequest | undefined,
  status: number | string | undefined,
  duration: number,
) {
  const threshold = FeatureFlags.getSlowHybrisApiFirebasePerformanceThresholdMs();
  if (!request || threshold <= 0 || !(duration > threshold) || !isHybrisApiRequest(request)) return;
  const [, domain = '', path = '', query = ''] =
    /^(?:https?:\/\/([^/?]+))?([^?]*)\??(.*)$/.exec(`${request.baseURL ?? ''}${request.url ?? ''}`) ?? [];
  const short = (text: string) => text.slice(0, 100);
  httpReporters.reportSlowCall(
    `slow_api_${request.method?.toUpperCase() ?? 'UNKNOWN'}`,
    {
      domain: short(domain) || 'unknown',
      path: short(path),
      query: short(query),
      user_id: memberNumberOf(AppStore.getState().base.profileInfo) ?? '',
      status: String(status ?? 'unknown'),
    },
    { duration_ms: duration, threshold_ms: threshold, exceed_ms: duration - threshold },
  );
}
