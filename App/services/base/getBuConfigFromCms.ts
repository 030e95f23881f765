import { EnvConfig } from '@/config/EnvConfig';
import { PublicClient } from '@/services/http/clients';
import type { ApiResult } from '@/services/http/options';
import type { BuConfig } from './records';

const RETRY_INTERVAL = 3000;
let lastCall = -Infinity;
let lastConfiguration: Promise<BuConfig | undefined> | undefined;

async function fetchBuConfig() {
  const { data } = await PublicClient.get<ApiResult<{ data?: { zuvar?: BuConfig } }>>(
    `${EnvConfig.AppSchema}/buConfig/list`,
    { params: { $config: { newApi: true, action: '获取App Config' } } },
  );
  return data.data?.zuvar;
}

/** Loads the remote configuration. Calls less than three seconds apart share one request. */
export function getBuConfigFromCms(): Promise<BuConfig | undefined> {
  const isQuiet = Date.now() - lastCall >= RETRY_INTERVAL;
  lastCall = Date.now();
  if (!lastConfiguration || isQuiet) {
    const request = fetchBuConfig();
    lastConfiguration = request;
    // A failed request is not shared: the next call retries.
    request.catch(() => {
      if (lastConfiguration === request) lastConfiguration = undefined;
    });
  }
  return lastConfiguration;
}
