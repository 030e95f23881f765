/*
 * Builds the client through which the app reports telemetry. The report functions add the network
 * type and environment, build the parameters and hand them to dispatch, which checks the event's
 * remote switch, encodes the parameters and passes them to the sinks. The config doubles as the
 * started flag: until init sets it, events and traces are dropped, whereas the installer, sinks
 * and user can be given earlier. The installer must be set before init, which runs it, and dispose
 * resets the client so that init can run again.
 */
import type { AxiosInstance } from 'axios';
import {
  API_TIMING_SAMPLE_PCT_KEY,
  buildApiFailureParams,
  buildApiRetryParams,
  buildApiTimingParams,
  buildAppExitParams,
  buildAuthLogoutParams,
  buildImageLoadParams,
  buildMetricKitParams,
  buildPerfTraceParams,
  encodeParams,
  EVENT_ENABLED_FLAG,
  type Params,
  type TelemetryEvent,
} from './events';
import {
  createRemoteConfigGate,
  createSampler,
  type ReadSetting,
  type Refetch,
  type RemoteConfigGate,
} from './sampling';

export interface EndpointCategoryRule {
  test: RegExp;
  category: string;
}
export interface TelemetryConfig {
  appEnvironment?: string;
  ga4?: { enabled?: boolean };
  sentry?: { enabled?: boolean; breadcrumbs?: boolean; alertOnFailure?: boolean; failureAlertSampleRate?: number };
  remoteConfig?: { keyPrefix?: string; refetchOnForeground?: boolean };
  /** The shares of events that are sent, between 0 and 1. */
  sampling?: { apiTiming?: number; imageLoadSuccess?: number };
  endpointCategories?: readonly EndpointCategoryRule[];
  /** Traces that run longer are dropped, because they were never stopped. */
  maxTraceMs?: number;
}
export interface TelemetryUser {
  customerMemberType?: string;
  gaLoginStatus?: string;
  appEnvironment?: string;
}
export interface TelemetrySink {
  name: string;
  log: (event: TelemetryEvent, params: Params) => void;
  setUser?: (user: TelemetryUser) => void;
  dispose?: () => void;
}
export interface TraceHandle {
  stop: () => void;
}
export interface HttpCollector {
  attach: (http: AxiosInstance) => void;
  dispose: () => void;
}
export interface PerfCollector {
  startTrace: (name: string, options?: { startType?: string }) => TraceHandle;
  markHomeInteractive: () => void;
  dispose: () => void;
}
type StackInstaller = (config: TelemetryConfig) => (() => void) | undefined;

/**
 * A parameter of type never lets a builder with any input type match, because parameter types are
 * compared in reverse.
 */
type Input<Builder extends (input: never) => unknown> = Parameters<Builder>[0];

export const NO_TRACE: TraceHandle = { stop: () => undefined };
/**
 * These events reach every sink except the one whose name is sentry.
 */
const TOO_MANY_FOR_SENTRY: ReadonlySet<TelemetryEvent> = new Set(['api_timing', 'image_load']);

/** Telemetry may fail, but must never affect the code that it measures. */
const silently = (work: () => unknown) => {
  try {
    work();
  } catch {
    // An error in the error report itself can't be reported.
  }
};

/** Samples the app's telemetry events and passes them to the registered sinks. None of its functions ever throws. */
export function createTelemetryClient(sampler = createSampler()) {
  let config: TelemetryConfig | undefined;
  let configGate: RemoteConfigGate | undefined;
  let sinks: readonly TelemetrySink[] = [];
  let httpCollector: HttpCollector | undefined;
  let perfCollector: PerfCollector | undefined;
  let installer: StackInstaller | undefined;
  let uninstall: (() => void) | undefined;
  let user: TelemetryUser | undefined;
  let networkType = 'unknown';

  // Does no sampling itself, so code that passes api_timing or image_load here directly has to
  // sample first.
  function dispatch(event: TelemetryEvent, params: Params) {
    const flag = EVENT_ENABLED_FLAG[event];
    if (!config || (flag && !configGate?.isEnabled(flag))) return;
    // Encoded once, so all sinks are given the same object.
    const encoded = encodeParams(params);
    // Each sink has its own guard, so one that throws doesn't keep the event from those after it.
    for (const sink of sinks)
      if (sink.name !== 'sentry' || !TOO_MANY_FOR_SENTRY.has(event)) silently(() => sink.log(event, encoded));
  }

  function shouldSampleApiTiming() {
    if (!config || !configGate?.isEnabled(EVENT_ENABLED_FLAG.api_timing)) return false;
    // The remote setting is a percentage but the config holds a share, so the default of 0.25
    // becomes 25 here and is divided by 100 again for the sampler.
    const percent = configGate.samplePct(API_TIMING_SAMPLE_PCT_KEY, (config.sampling?.apiTiming ?? 0.25) * 100);
    return sampler.shouldSample(percent / 100);
  }

  // Spread after the input, so these values win over fields of the same name. They are read at
  // each report, so a new network type applies from the next event.
  const commonParams = () => ({ networkType, appEnvironment: config?.appEnvironment ?? 'prod' });

  return {
    /** Only the first call has an effect. */
    init(newConfig: TelemetryConfig) {
      if (config) return;
      // Set before the installer runs, so the client counts as started even if the installer
      // throws, and the gate already exists if the installer sets a remote config reader.
      config = newConfig;
      configGate = createRemoteConfigGate(newConfig.remoteConfig);
      silently(() => (uninstall = installer?.(newConfig)));
    },
    /**
     * Sets the function that registers the sinks and collectors when the client starts. It returns a function that
     * removes them.
     */
    useStack: (install: StackInstaller) => {
      installer = install;
    },
    registerSink(sink: TelemetrySink) {
      if (sinks.some(({ name }) => name === sink.name)) return;
      // A new array, so a dispatch that is looping over the old one is not disturbed.
      sinks = [...sinks, sink];
      // A sink that joins late still learns who the current user is.
      if (user) silently(() => sink.setUser?.(user ?? {}));
    },
    registerHttpCollector: (collector: HttpCollector) => {
      httpCollector = collector;
    },
    registerPerfCollector: (collector: PerfCollector) => {
      perfCollector = collector;
    },
    // Without a gate, before init or after dispose, the reader is not kept and has to be set again
    // later.
    setRemoteConfigReader: (read?: ReadSetting, refetch?: Refetch) => configGate?.setReader(read, refetch),
    refetchRemoteConfig: () => void configGate?.refetch().catch(() => undefined),
    setNetworkType: (type: string) => {
      networkType = type;
    },
    setUser(next: TelemetryUser) {
      user = next;
      for (const sink of sinks) silently(() => sink.setUser?.(next));
    },
    dispatch,
    shouldSampleApiTiming,

    reportApiFailure: (input: Input<typeof buildApiFailureParams>) =>
      dispatch('api_failure', buildApiFailureParams({ ...input, ...commonParams() })),
    reportApiRetry: (input: Input<typeof buildApiRetryParams>) =>
      dispatch('api_retry', buildApiRetryParams({ ...input, ...commonParams() })),
    reportAuthLogout(input: Input<typeof buildAuthLogoutParams>) {
      // Forgotten even if the event itself is not sent, so a sink registered after the logout
      // doesn't receive the old user.
      user = undefined;
      dispatch('auth_logout', buildAuthLogoutParams({ ...input, ...commonParams() }));
    },
    reportApiTiming(input: Input<typeof buildApiTimingParams>) {
      if (shouldSampleApiTiming()) dispatch('api_timing', buildApiTimingParams({ ...input, ...commonParams() }));
    },
    reportAppExit: (input: Input<typeof buildAppExitParams>) =>
      dispatch('app_exit', buildAppExitParams({ ...input, ...commonParams() })),
    reportMetricKit: (input: Input<typeof buildMetricKitParams>) =>
      dispatch('metrickit', buildMetricKitParams({ ...input, exitReason: input.exitReason ?? '', ...commonParams() })),
    reportPerfTrace: (input: Input<typeof buildPerfTraceParams>) =>
      dispatch('perf_trace', buildPerfTraceParams({ ...input, ...commonParams() })),
    /** So many images load that only a few of them are reported. Every failure is reported. */
    reportImageLoad(input: Input<typeof buildImageLoadParams>) {
      // The outcome is checked first, so a failure never depends on the random number.
      if (input.outcome !== 'loaded' || sampler.shouldSample(config?.sampling?.imageLoadSuccess ?? 0.05))
        dispatch('image_load', buildImageLoadParams({ ...input, ...commonParams() }));
    },

    attachHttp(http: AxiosInstance) {
      if (config) silently(() => httpCollector?.attach(http));
    },
    startTrace(name: string, options?: { startType?: string }) {
      // Stays NO_TRACE if the client is not started, has no collector or the collector throws, so
      // the caller can always call stop.
      let handle = NO_TRACE;
      if (config) silently(() => (handle = perfCollector?.startTrace(name, options) ?? NO_TRACE));
      return handle;
    },
    markHomeInteractive() {
      if (config) silently(() => perfCollector?.markHomeInteractive());
    },

    dispose() {
      if (!config) return;
      // The sinks and collectors are disposed of before the stack's own uninstall function runs,
      // and each step is guarded so that an error doesn't skip the rest.
      for (const sink of sinks) silently(() => sink.dispose?.());
      silently(() => httpCollector?.dispose());
      silently(() => perfCollector?.dispose());
      silently(() => uninstall?.());
      configGate?.dispose();
      // The installer is kept on purpose of reuse: a later init runs it again with the new config.
      config = configGate = httpCollector = perfCollector = uninstall = user = undefined;
      sinks = [];
      networkType = 'unknown';
    },
  };
}
export type TelemetryClient = ReturnType<typeof createTelemetryClient>;

export const Telemetry = createTelemetryClient();
