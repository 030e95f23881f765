/*
 * Runs the telemetry client from start to disposal with two sinks that record what they receive.
 * Each test gets a fresh client whose sampler reads the shared variable draw, so a test sets draw
 * to decide what is sampled. Both sinks are registered before init, which the client allows.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { createTelemetryClient, type TelemetryUser } from './client';
import type { Params, TelemetryEvent } from './events';
import { createSampler } from './sampling';

let draw = 0;
const sinkNamed = (name: string) => ({
  name,
  events: [] as [TelemetryEvent, Params][],
  users: [] as TelemetryUser[],
  log(event: TelemetryEvent, params: Params) {
    this.events.push([event, params]);
  },
  setUser(user: TelemetryUser) {
    this.users.push(user);
  },
});
const namesOf = ({ events }: ReturnType<typeof sinkNamed>) => events.map(([name]) => name);

let client: ReturnType<typeof createTelemetryClient>;
let firebase: ReturnType<typeof sinkNamed>;
let sentry: ReturnType<typeof sinkNamed>;
beforeEach(() => {
  // Zero is below every positive share, so sampled events are sent unless a test raises it.
  draw = 0;
  client = createTelemetryClient(createSampler(() => draw));
  [firebase, sentry] = [sinkNamed('firebase'), sinkNamed('sentry')];
  client.registerSink(sentry);
  client.registerSink(firebase);
});

it('starts only once, and sends nothing before', () => {
  const install = vi.fn(() => {
    // By the time this throws, init has stored its config, so the client counts as started and the
    // second init, with PROD, is ignored.
    throw new Error('half a stack');
  });
  client.useStack(install);
  client.reportApiFailure({ errorType: 'unknown' });
  client.startTrace('early').stop();
  client.init({ appEnvironment: 'UAT' });
  client.init({ appEnvironment: 'PROD' });
  client.setNetworkType('wifi');
  client.reportApiFailure({ errorType: 'unknown' });
  expect(install.mock.calls).toEqual([[{ appEnvironment: 'UAT' }]]);
  const params = { error_type: 'unknown', network_type: 'wifi', app_environment: 'UAT' };
  expect(firebase.events).toEqual([['api_failure', params]]);
});

it('does not send frequent events to the crash reporter', () => {
  client.init({});
  client.reportApiTiming({ durationMs: 1 });
  client.reportImageLoad({ outcome: 'loaded' });
  client.reportPerfTrace({ traceName: 'a' });
  expect(namesOf(firebase)).toEqual(['api_timing', 'image_load', 'perf_trace']);
  expect(namesOf(sentry)).toEqual(['perf_trace']);
});

it('reports all images that fail to load, but only a few of those that load', () => {
  client.init({});
  // The loop assigns the outer draw. The default share for loaded images is 0.05, so 0.049 is sent
  // and 0.051 is not, while errors are never sampled.
  for (draw of [0.049, 0.051]) for (const outcome of ['loaded', 'error']) client.reportImageLoad({ outcome });
  expect(firebase.events.map(([, { outcome }]) => outcome)).toEqual(['loaded', 'error', 'error']);
});

// A setting of 250 is clamped to 100. The text abc is no number, so the default of 25 percent
// applies: 0.24 passes and 0.26 does not.
it.each([
  ['100', 0.99, true],
  ['0', 0, false],
  ['250', 0.99, true],
  ['abc', 0.24, true],
  ['abc', 0.26, false],
])('measures calls according to the remote percentage %s (random number %s)', (percent, next, expected) => {
  client.init({});
  client.setRemoteConfigReader((key) => (key === 'telemetry.api_timing_sample_pct' ? percent : undefined));
  draw = next;
  expect(client.shouldSampleApiTiming()).toBe(expected);
});

it('obeys the remote switches', () => {
  client.init({ remoteConfig: { keyPrefix: 'x.' } });
  // The gate trims and lower-cases the value, so this switches off every event that has a flag.
  // The two events expected below have none.
  client.setRemoteConfigReader((key) => (key.startsWith('x.') ? ' False' : undefined));
  client.reportApiFailure({});
  client.reportApiTiming({});
  client.reportAuthLogout({ reason: 'token_invalid' });
  client.reportAppExit({ reason: 'crash' });
  expect(namesOf(firebase)).toEqual(['auth_logout', 'app_exit']);
});

it('passes an event to each sink once, even if another one fails', () => {
  client.init({});
  // Ignored, because the name is already taken. The sentry sink comes first in the list, so its
  // error happens before firebase's turn.
  client.registerSink(sinkNamed('firebase'));
  sentry.log = () => {
    throw new Error('full');
  };
  client.reportAppExit({ reason: 'crash' });
  expect(firebase.events).toHaveLength(1);
});

it('passes the user to a sink that is registered later, but not after a logout', () => {
  client.setUser({ gaLoginStatus: 'in' });
  const [late, tooLate] = [sinkNamed('late'), sinkNamed('too late')];
  client.registerSink(late);
  client.reportAuthLogout({});
  // The logout has cleared the stored user, so this sink gets none.
  client.registerSink(tooLate);
  expect([firebase, late, tooLate].map(({ users }) => users.length)).toEqual([1, 1, 0]);
});

it('can be disposed of and started again', () => {
  const uninstall = vi.fn();
  const second = sinkNamed('firebase');
  client.useStack(({ appEnvironment }) => {
    if (appEnvironment === 'second') client.registerSink(second);
    return uninstall;
  });
  client.init({ appEnvironment: 'first' });
  // This empties the sink list, so the second sink can take the name firebase when init runs the
  // installer again.
  client.dispose();
  client.reportAppExit({});
  client.init({ appEnvironment: 'second' });
  client.reportAppExit({});
  expect([uninstall.mock.calls.length, firebase.events.length, namesOf(second)]).toEqual([1, 0, ['app_exit']]);
});
