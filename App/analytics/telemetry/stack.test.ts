/*
 * Drives the telemetry stack through its outer edges (app state, network state, traces and axios
 * calls) and checks the events that end up in the Firebase Analytics list of the recorder. One
 * stack is imported and initialised before the tests, so they share its listeners, its fake clock
 * and the app state that the previous test left behind. The first test depends on what was stored
 * before that import. The later groups clear the recorder before each test and look only at their
 * own events.
 */
import axios, { AxiosError, type AxiosInstance, type InternalAxiosRequestConfig } from 'axios';
import { AppState, type AppStateStatus } from 'react-native';
import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { otherTabs } from '@/platform/otherTabs';
import { recorder } from '@/platform/recorder';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import { storage } from '@/utils/storage';
import { createNativeMetrics } from './NativeMetrics';

/**
 * Does nothing until the stack subscribes; the mock below then puts the stack's own listener here,
 * so that tests can announce a network change.
 */
let setNetwork: (state: { type: string; isConnected: boolean }) => void = () => undefined;
// Unlike `vi.mock`, `doMock` is not hoisted and affects only later imports, which is why the stack
// is imported dynamically in `beforeAll`.
vi.doMock('@/platform/network', () => ({
  onNetworkChange: (listener: typeof setNetwork) => {
    setNetwork = listener;
    return () => undefined;
  },
}));
const stateListeners: ((state: AppStateStatus) => void)[] = [];
const setAppState = (state: AppStateStatus) => stateListeners.forEach((listener) => listener(state));

let Telemetry: typeof import('.').Telemetry;
/**
 * Returning an empty or a one-element array lets `flatMap` filter by name and pick the event's
 * parameters in one step.
 */
const eventsNamed = (name: string) =>
  recorder.list('Firebase Analytics').flatMap(({ call, details }) => (call === name ? [details[0]] : []));

beforeAll(async () => {
  // The clock is faked before the stack is loaded, so that its timers and time readings follow the
  // test's clock.
  vi.useFakeTimers();
  vi.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    stateListeners.push(listener);
    return { remove: () => undefined };
  });
  await FirebaseAnalytics.setCollectionEnabled(true);
  // Plays the marker of an earlier session that never went to the background. It must be stored
  // before `init`, because the check for it runs at the start.
  storage.set('inFrontSince', 1);
  // Like on a phone.
  otherTabs.exist = false;
  ({ Telemetry } = await import('.'));
  Telemetry.init({
    appEnvironment: 'UAT',
    sampling: { apiTiming: 1 },
    endpointCategories: [{ test: /\/checkout/i, category: 'checkout' }],
  });
  // Advancing by 0 ms still lets pending promises and due timers run, so the exit report started
  // in the background is recorded before the first test.
  await vi.advanceTimersByTimeAsync(0);
});
afterAll(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it('reports once that the last session ended while the app was in use', () => {
  expect(eventsNamed('app_exit')).toEqual([
    { reason: 'ended_in_use', importance: 'foreground', app_environment: 'UAT' },
  ]);
  setAppState('active');
  // Coming to the front replaces the old marker 1 with a new value, and going to the background
  // removes it, so a session that ends there is not reported as ended in use.
  expect(storage.getNumber('inFrontSince')).toBeGreaterThan(1);
  setAppState('background');
  expect(storage.getNumber('inFrontSince')).toBeUndefined();
});

it("leaves another browser tab's marker alone, and does not mistake it for a crash", async () => {
  otherTabs.exist = true;
  storage.set('inFrontSince', 2);
  const reportAppExit = vi.fn();
  await createNativeMetrics({ reportAppExit, getLastExitTs: async () => 0, setLastExitTs() {} }).start();
  // The other tab's marker is still 2 and no exit was reported, although the same kind of marker
  // led to a report in the test above.
  expect([reportAppExit.mock.calls, storage.getNumber('inFrontSince')]).toEqual([[], 2]);
});

describe('traces', () => {
  beforeEach(() => recorder.clear());
  const durations = () => eventsNamed('perf_trace').map((trace) => (trace as { duration_ms: number }).duration_ms);

  it('measures up to a minute, and drops traces that are not stopped by then', () => {
    const slow = Telemetry.startTrace('slow', { startType: 'cold' });
    vi.advanceTimersByTime(59_000);
    slow.stop();
    // Stopping twice must not add a second event.
    slow.stop();
    expect(eventsNamed('perf_trace')).toEqual([
      { trace_name: 'aos_slow', start_type: 'cold', duration_ms: 59_000, app_environment: 'UAT' },
    ]);
    const forgotten = Telemetry.startTrace('forgotten');
    // 70,000 ms exceeds the default limit of 60,000 ms, so the later `stop` reports nothing. The
    // timer count of 0 shows that no trace leaves a timer behind.
    vi.advanceTimersByTime(70_000);
    forgotten.stop();
    expect([durations(), vi.getTimerCount()]).toEqual([[59_000], 0]);
  });

  it('restarts a trace that is started again', () => {
    const first = Telemetry.startTrace('twice');
    vi.advanceTimersByTime(100);
    Telemetry.startTrace('twice');
    vi.advanceTimersByTime(10);
    // The handle of the first start stops the restarted trace: the result is the 10 ms since the
    // second start, not 110 ms since the first.
    first.stop();
    expect(durations()).toEqual([10]);
  });

  it('measures the time until the home page, unless the app was in the background', () => {
    for (const state of ['active', 'background'] as const) {
      Telemetry.startTrace('normal_app_start_to_home_ttfd');
      vi.advanceTimersByTime(2000);
      // The first round stays active and yields 2000 ms. In the second, going to the background
      // aborts the trace before the home page is marked, so no second duration appears.
      setAppState(state);
      Telemetry.markHomeInteractive();
    }
    expect(durations()).toEqual([2000]);
  });
});

describe('calls', () => {
  let http: AxiosInstance;
  // Decides how the next calls end: it returns a status, or throws to imitate a call that got no
  // response.
  let answer: (config: InternalAxiosRequestConfig) => number;
  const failWith = (code: string, message = '') => {
    answer = (config) => {
      throw new AxiosError(message, code, config);
    };
  };
  // Turns a rejection into a result, so that a test can inspect the error instead of failing on
  // it.
  const call = (config: object) => http.request({ url: '/a', ...config }).catch((error: unknown) => error);

  beforeAll(() => {
    http = axios.create({
      adapter: async (config) => {
        // Each call takes exactly 30 ms on the fake clock, which is the `duration_ms` expected
        // below.
        vi.advanceTimersByTime(30);
        const response = { config, status: answer(config), statusText: '', headers: {}, data: '' };
        // With a custom adapter, axios leaves the status check to that adapter, so statuses from
        // 400 up have to be rejected here.
        if (response.status < 400) return response;
        throw new AxiosError('refused', 'ERR_BAD_RESPONSE', config, {}, response);
      },
    });
    Telemetry.attachHttp(http);
    setNetwork({ type: 'wifi', isConnected: true });
  });
  beforeEach(() => recorder.clear());

  it('measures every response, and leaves refusals to the HTTP client', async () => {
    answer = ({ method }) => (method === 'patch' ? 503 : 200);
    // The capital letter still matches the case-insensitive pattern from `init`, and the query
    // does not appear in the event.
    await call({ url: '/Checkout/pay?card=1', method: 'post' });
    await call({ method: 'patch' });
    const common = { duration_ms: 30, network_type: 'wifi', app_environment: 'UAT' };
    expect(eventsNamed('api_timing')).toEqual([
      { endpoint_category: 'checkout', http_method: 'POST', status_code: '2xx', ...common },
      { endpoint_category: 'other', http_method: 'GET', status_code: '5xx', ...common },
    ]);
    expect(eventsNamed('api_failure')).toEqual([]);
  });

  // Each row gives the error code, its message and the reported type. The message matters for
  // ECONNABORTED, which counts as a timeout only in the row whose text mentions one.
  it.each([
    ['ECONNABORTED', 'Timeout of 3 s', 'connection_timeout'],
    ['ECONNABORTED', 'broken off', 'connection_error'],
    ['ETIMEDOUT', '', 'connection_timeout'],
    ['ERR_NETWORK', '', 'connection_error'],
    ['EPIPE', '', 'socket_exception'],
    ['ELSE', '', 'unknown'],
  ])('reports %s (%s) as a %s', async (code, message, error_type) => {
    setAppState('active');
    // Together with the 30 ms of the call, 2930 ms have passed since the app became active,
    // reported as 2 whole seconds.
    vi.advanceTimersByTime(2900);
    failWith(code, message);
    expect(await call({})).toMatchObject({ code, message });
    expect(eventsNamed('api_failure')).toEqual([
      {
        error_type,
        endpoint_category: 'other',
        http_method: 'GET',
        network_type: 'wifi',
        retry_count: 0,
        is_token_refresh: 0,
        app_environment: 'UAT',
        seconds_since_resume: 2,
      },
    ]);
    // Returns to the background, so that `active` in the next row is a new resume and the seconds
    // count from there.
    setAppState('background');
  });

  it('reports how retries ended, but no cancelled calls', async () => {
    // A call that carries a retry count is reported once more as `api_retry`, whether it succeeds
    // or fails.
    const metadata = { retryCount: 2 };
    answer = () => 200;
    await call({ metadata });
    failWith('ERR_NETWORK');
    await call({ metadata });
    expect(eventsNamed('api_retry')).toMatchObject([
      { outcome: 'succeeded', retry_attempt: 2, error_type: 'unknown' },
      { outcome: 'exhausted', retry_attempt: 2, error_type: 'connection_error' },
    ]);
    recorder.clear();
    failWith('ERR_CANCELED');
    await call({ metadata });
    expect(recorder.list()).toEqual([]);
  });
});
