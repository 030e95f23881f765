/*
 * Assembles the telemetry pipeline: it registers the sinks, then the trace and HTTP collectors,
 * which pass their events to `Telemetry.dispatch`. App state changes abort running traces or
 * refetch the remote configuration, and network changes update a variable that the HTTP collector
 * reads. The returned function ends the network subscription, the lifecycle and the exit metrics.
 */
import { onNetworkChange } from '@/platform/network';
import { inBackground } from '../client/allInBackground';
import { createAppLifecycle } from './AppLifecycle';
import { Telemetry, type TelemetryConfig } from './client';
import { createFirebaseSink } from './FirebaseSink';
import { createNativeMetrics } from './NativeMetrics';
import { categorizeEndpoint, createNetworkTelemetry } from './NetworkTelemetry';
import { createPerfTracer } from './PerfTracer';
import { createSentrySink } from './SentrySink';

export interface ExitTimestampStore {
  getLastExitTs: () => Promise<number>;
  setLastExitTs: (time: number) => void;
}
/**
 * Begins at 0 and lasts only as long as the app runs; to remember an exit across restarts, the
 * caller passes its own store.
 */
function createMemoryStore(): ExitTimestampStore {
  let lastExit = 0;
  return {
    getLastExitTs: async () => lastExit,
    setLastExitTs: (time) => {
      lastExit = time;
    },
  };
}

const NETWORKS = ['wifi', 'cellular', 'none'];

/** Connects all automatic measurements to the services that receive them. Returns a function to stop them. */
export function wireDefaultStack(
  { ga4, sentry, remoteConfig, endpointCategories = [], appEnvironment, maxTraceMs = 60_000 }: TelemetryConfig,
  { exitTsStore = createMemoryStore() }: { exitTsStore?: ExitTimestampStore } = {},
) {
  // Taken off its object and called alone, so `dispatch` must not depend on `this`.
  const { dispatch } = Telemetry;
  let networkType = 'unknown';

  if (ga4?.enabled !== false) Telemetry.registerSink(createFirebaseSink());
  if (sentry?.enabled !== false) Telemetry.registerSink(createSentrySink(sentry));

  const tracer = createPerfTracer({ dispatch, appEnvironment, platformTag: 'aos', maxTraceMs });
  Telemetry.registerPerfCollector(tracer);

  const lifecycle = createAppLifecycle({
    onForeground() {
      if (remoteConfig?.refetchOnForeground !== false) Telemetry.refetchRemoteConfig();
    },
    // Traces must not include the time that the app spends in the background.
    onBackground: tracer.abortInFlightTraces,
  });
  lifecycle.start();

  Telemetry.registerHttpCollector(
    createNetworkTelemetry({
      dispatch,
      shouldSampleTiming: Telemetry.shouldSampleApiTiming,
      // Passed as a function, because a plain value would stay at the initial 'unknown'.
      networkType: () => networkType,
      categoryFor: (url) => categorizeEndpoint(url, endpointCategories),
      appEnvironment,
      secondsSinceResume: lifecycle.secondsSinceResume,
    }),
  );

  // The spread copies own properties only, so a store whose methods sit on a class prototype would
  // lose them.
  const exits = createNativeMetrics({ reportAppExit: Telemetry.reportAppExit, ...exitTsStore });
  inBackground(() => exits.start());

  const unsubscribe = onNetworkChange(({ type, isConnected }) => {
    // A connected 'wifi' stays 'wifi', a connected type outside the list becomes 'unknown', and
    // without a connection the result is 'none' whatever the type.
    networkType = isConnected ? (NETWORKS.find((one) => one === type) ?? 'unknown') : 'none';
    Telemetry.setNetworkType(networkType);
  });

  return () => {
    unsubscribe();
    lifecycle.dispose();
    exits.dispose();
  };
}
