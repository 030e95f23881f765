import { FeatureFlags } from '@/config/FeatureFlags';
import { NO_TRACE, Telemetry, type TelemetryUser } from './client';

type Input<Name extends 'reportApiFailure' | 'reportAuthLogout' | 'reportImageLoad'> = Parameters<
  (typeof Telemetry)[Name]
>[0];

const isOn = () => FeatureFlags.isEnableRnTelemetry();

/** Features report to telemetry through this facade, which checks the remote switch. */
export const TelemetryFacade = {
  /** The event does not include the call's URL and message. */
  reportApiFailure(
    input: Input<'reportApiFailure'> & { url?: string; method?: string; status?: number; message?: string },
  ) {
    if (isOn()) Telemetry.reportApiFailure(input);
  },
  reportAuthLogout(input: Input<'reportAuthLogout'>) {
    if (isOn()) Telemetry.reportAuthLogout(input);
  },
  reportImageLoad(input: Input<'reportImageLoad'>) {
    if (isOn()) Telemetry.reportImageLoad(input);
  },
  setUser(user: TelemetryUser) {
    if (isOn()) Telemetry.setUser(user);
  },
  startTrace: (name: string, options?: { startType?: string }) =>
    isOn() ? Telemetry.startTrace(name, options) : NO_TRACE,
  markHomeInteractive() {
    if (isOn()) Telemetry.markHomeInteractive();
  },
};
