import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import { FirebasePerformance } from '@/platform/sdk/performance';
import type { TelemetrySink } from './client';
import type { Params } from './events';
import { readTrace, userProperties } from './sinkFields';

const ignore = () => undefined;

/** The duration has been measured already; the service's own trace only carries it. */
async function pushPerf(params: Params) {
  const trace = readTrace(params);
  if (!trace) return;
  const pushed = await FirebasePerformance.startTrace(trace.name);
  pushed.putMetric('duration_ms', trace.durationMs);
  for (const [name, value] of Object.entries(trace.attributes)) pushed.putAttribute(name, value);
  await pushed.stop();
}

export const createFirebaseSink = (): TelemetrySink => ({
  name: 'firebase',
  log(event, params) {
    FirebaseAnalytics.logEvent(event, params).catch(ignore);
    if (event === 'perf_trace') pushPerf(params).catch(ignore);
  },
  setUser: (user) => void FirebaseAnalytics.setUserProperties(userProperties(user)).catch(ignore),
});
