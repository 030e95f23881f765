/*
 * Turns telemetry events into Sentry data. A perf_trace event becomes a span and goes no further,
 * while other events leave a breadcrumb unless those are turned off. A logout also clears the
 * Sentry user, and a share of the api_failure events is captured as messages if alertOnFailure is
 * set.
 */
import { Sentry } from '@/platform/sdk/sentry';
import type { TelemetryConfig, TelemetrySink } from './client';
import type { Params, TelemetryEvent } from './events';
import { readTrace, userProperties } from './sinkFields';

const WARNINGS: ReadonlySet<TelemetryEvent> = new Set(['api_failure', 'app_exit']);

/** Records the trace as a span, with the time at which it was measured. */
function recordSpan(params: Params) {
  const trace = readTrace(params);
  if (!trace) return;
  const { name, durationMs, attributes } = trace;
  // Sentry takes these times in seconds, so a trace of 1500 ms starts at end - 1.5.
  const end = Date.now() / 1000;
  Sentry.startInactiveSpan({
    name,
    op: 'perf_trace',
    startTime: end - durationMs / 1000,
    attributes: { duration_ms: durationMs, ...attributes },
  }).end(end);
}

const captureFailure = ({ error_type = 'unknown', endpoint_category = 'other' }: Params) =>
  Sentry.captureMessage('api_failure', {
    level: 'warning',
    tags: { error_type: String(error_type), endpoint_category: String(endpoint_category) },
  });

export function createSentrySink({
  breadcrumbs = true,
  alertOnFailure = false,
  failureAlertSampleRate = 0.1,
}: TelemetryConfig['sentry'] = {}): TelemetrySink {
  return {
    name: 'sentry',
    log(event, data) {
      if (event === 'perf_trace') return recordSpan(data);
      const level = WARNINGS.has(event) ? 'warning' : 'info';
      if (breadcrumbs) Sentry.addBreadcrumb({ category: `telemetry.${event}`, message: event, level, data });
      if (event === 'auth_logout') Sentry.setUser(null);
      // The random number is drawn last, and with the default rate of 0.1 about one failure in ten
      // is captured.
      if (event === 'api_failure' && alertOnFailure && Math.random() < failureAlertSampleRate) captureFailure(data);
    },
    setUser: (user) => Sentry.setUser(userProperties(user)),
  };
}
