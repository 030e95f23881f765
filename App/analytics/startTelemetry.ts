import { getEnv } from '@/config/EnvConfig';
import { wireApiTelemetry } from '@/services/http/ApiClient';
import AppStore from '@/store/AppStore';
import { inBackground } from './client/allInBackground';
import { Telemetry } from './telemetry';
import { AppTrace } from './telemetry/AppTrace';
import { TTFD_TRACE_BASE } from './telemetry/events';

const PREFIX = 'telemetry.';

/** Reads the configuration's group TELEMETRY, where the shop's staff can sample or switch off telemetry. */
function readSwitch(key: string) {
  const value = AppStore.getState().base.buConfig?.TELEMETRY?.[key.replace(PREFIX, '')];
  return value === undefined || value === null ? undefined : String(value);
}

const waitForConfiguration = () =>
  new Promise<void>((resolve) => {
    const checkConfiguration = () => {
      if (!AppStore.getState().base.buConfig) return;
      resolve();
      unsubscribe();
    };
    const unsubscribe = AppStore.subscribe(checkConfiguration);
    checkConfiguration();
  });

/**
 * Starts telemetry. The entry point calls this once, after the store has been created and before the HTTP response
 * handlers are installed, so that response times are measured first. The configuration determines whether other
 * services may receive data, so everything else is loaded once it has arrived, and the first screen doesn't wait for
 * it.
 */
export function startTelemetry() {
  Telemetry.init({
    appEnvironment: getEnv(),
    ga4: { enabled: true },
    sentry: { enabled: true, breadcrumbs: true, alertOnFailure: false },
    remoteConfig: { keyPrefix: PREFIX },
    sampling: { apiTiming: 0.25, imageLoadSuccess: 0.05 },
    endpointCategories: ['checkout', 'points', 'offers'].map((category) => ({
      test: new RegExp(`/${category}`, 'i'),
      category,
    })),
  });
  wireApiTelemetry(Telemetry);
  Telemetry.startTrace(TTFD_TRACE_BASE, { startType: 'cold' });
  AppTrace.appInitTrace('APP_OPEN_START');
  inBackground(async () => {
    await waitForConfiguration();
    Telemetry.setRemoteConfigReader(readSwitch);
    const { connectAnalytics } = await import('./connectAnalytics');
    connectAnalytics();
  });
}
