import { EnvConfig } from '@/config/EnvConfig';
import { PublicClient } from '@/services/http/clients';
import type { ApiResult } from '@/services/http/options';
import type { BuConfig } from './records';

const QUIET = 3000;
let lastCall = -Infinity;
let last: Promise<BuConfig | undefined> | undefined;

async function fetchBuConfig() {
  const { data } = await PublicClient.get<ApiResult<{ data?: { zuvar?: BuConfig } }>>(
    `${EnvConfig.AppSchema}/buConfig/list`,
    { params: { $config: { newApi: true, action: '获取App Config' } } },
  );
  return data.data?.zuvar;
}

/** Loads the remote configuration. Calls less than three seconds apart share one request. */
export function getBuConfigFromCms(): Promise<BuConfig | undefined> {
  const isQuiet = Date.now() - lastCall >= QUIET;
  lastCall = Date.now();
  if (!last || isQuiet) {
    const request = fetchBuConfig();
    last = request;
    // A failed request is not shared: the next call retries.
    request.catch(() => {
      if (last === request) last = undefined;
    });
  }
  return last;
}
