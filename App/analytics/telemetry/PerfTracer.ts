/*
 * Keeps the start time of each running trace in one map and dispatches a perf_trace event with the
 * elapsed milliseconds when a trace is stopped. Starting, stopping and clearing change the map and
 * then call updateWatchdog, so the interval timer follows the map's contents. That timer removes
 * traces that have reached the age limit, without an event.
 */
import type { PerfCollector } from './client';
import { buildPerfTraceParams, perfTraceName, TTFD_TRACE_BASE, type Params } from './events';

interface Options {
  dispatch: (event: 'perf_trace', params: Params) => void;
  appEnvironment?: string;
  platformTag: string;
  /** Older traces are dropped, because they were never stopped. */
  maxTraceMs: number;
}

/** Measures durations by name. Starting a trace again restarts it. */
export function createPerfTracer({ dispatch, appEnvironment, platformTag, maxTraceMs }: Options) {
  const traces = new Map<string, { startedAt: number; startType: string }>();
  // Half the age limit, kept between 1 and 10 seconds: a maxTraceMs of 6000 is swept every 3000
  // ms, and 60000 every 10000 ms.
  const sweepMs = Math.min(10_000, Math.max(1000, Math.floor(Math.max(0, maxTraceMs) / 2)));
  let watchdog: ReturnType<typeof setInterval> | undefined;

  /** The timer runs only while there are traces. */
  function updateWatchdog() {
    if (traces.size) watchdog ??= setInterval(removeOldTraces, sweepMs);
    else {
      clearInterval(watchdog);
      watchdog = undefined;
    }
  }
  function removeOldTraces() {
    for (const [name, { startedAt }] of traces) if (startedAt <= Date.now() - maxTraceMs) traces.delete(name);
    updateWatchdog();
  }
  function stop(name: string) {
    const trace = traces.get(name);
    if (!trace) return;
    // Deleted before the dispatch, so a second stop finds nothing and one start gives at most one
    // event.
    traces.delete(name);
    updateWatchdog();
    // The wall clock can be set back during a trace, which would make the difference negative.
    const durationMs = Math.max(0, Math.round(Date.now() - trace.startedAt));
    const traceName = perfTraceName(platformTag, name);
    dispatch('perf_trace', buildPerfTraceParams({ traceName, startType: trace.startType, durationMs, appEnvironment }));
  }
  function abortInFlightTraces() {
    traces.clear();
    updateWatchdog();
  }

  return {
    startTrace(name, { startType = 'nav' } = {}) {
      traces.set(name, { startedAt: Date.now(), startType });
      updateWatchdog();
      return { stop: () => stop(name) };
    },
    markHomeInteractive: () => stop(TTFD_TRACE_BASE),
    abortInFlightTraces,
    dispose: abortInFlightTraces,
  } satisfies PerfCollector & { abortInFlightTraces: () => void };
}
export type PerfTracer = ReturnType<typeof createPerfTracer>;
