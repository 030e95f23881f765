import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import { FirebasePerformance } from '@/platform/sdk/performance';
import type { TelemetrySink } from './client';
import type { Params, TelemetryEvent } from './events';
import { readTrace, userProperties } from './sinkFields';

const ignore = () => undefined;

/** The duration has already been measured, so it is added to the service's trace as a metric. */
async function pushPerf(params: Params) {
  const trace = readTrace(params);
  if (!trace) return;
  const pushed = await FirebasePerformance.startTrace(trace.name);
  pushed.putMetric('duration_ms', trace.durationMs);
  for (const [name, value] of Object.entries(trace.attributes)) pushed.putAttribute(name, value);
  await pushed.stop();
}

function send(event: TelemetryEvent, params: Params) {
  FirebaseAnalytics.logEvent(event, params).catch(ignore);
  if (event === 'perf_trace') pushPerf(params).catch(ignore);
}

/** Maximum number of startup events to keep until it is known whether they may be sent. */
const MAX_EARLY_EVENTS = 20;

export function createFirebaseSink(): TelemetrySink {
  let earlyEvents: readonly (readonly [event: TelemetryEvent, params: Params])[] = [];
  return {
    name: 'firebase',
    log(event, params) {
      const isAllowed = FirebaseAnalytics.isCollectionEnabled();
      const events = [...earlyEvents, [event, params] as const];
      earlyEvents = isAllowed === undefined ? events.slice(0, MAX_EARLY_EVENTS) : [];
      if (isAllowed) for (const one of events) send(...one);
    },
    setUser: (user) => void FirebaseAnalytics.setUserProperties(userProperties(user)).catch(ignore),
  };
}
