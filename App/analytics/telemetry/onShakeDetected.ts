import { apiFailureCache } from '@/services/http/failures';
import { TelemetryFacade } from './TelemetryFacade';

/** Shaking the phone sends a telemetry event if calls have failed. */
export function onShakeDetected() {
  if (!apiFailureCache.length) return;
  TelemetryFacade.reportApiFailure({
    url: '/debug/shake-bundle-logs',
    method: 'POST',
    status: 500,
    errorType: 'debug_log_bundle',
    message: JSON.stringify({
      trigger: 'User shake gesture detected',
      failedCount: apiFailureCache.length,
      recentFailures: apiFailureCache,
    }),
  });
}
