/*
 * Tests `AppTrace` against the recorded calls to Firebase Performance, and the telemetry facade
 * with spies on `Telemetry`. The trace calls return nothing that could be awaited, so
 * `recordedTraces` lets their promises settle before it reads the record. The record is cleared
 * before each test, but within a test it accumulates.
 */
import { createStore } from '@reduxjs/toolkit';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { recorder } from '@/platform/recorder';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import { DeviceStore } from '@/platform/storage';
import { setAppStore } from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { reducers } from '@/store/reducers';
import { AppTrace } from './AppTrace';
import { Telemetry } from './client';
import { TelemetryFacade } from './TelemetryFacade';

const store = createStore(reducers);
setAppStore(store);
const recordedTraces = async () => {
  // A timer's callback runs after the pending promise callbacks, so the chains that a call has
  // started can finish first.
  await new Promise((done) => setTimeout(done));
  return recorder.list('Firebase Performance').map(({ call }) => call);
};
beforeEach(async () => {
  await FirebaseAnalytics.setCollectionEnabled(true);
  recorder.clear();
});

describe('the start of the app', () => {
  const start = async () => {
    AppTrace.appInitTrace('APP_OPEN_START');
    await recordedTraces();
  };
  const land = async (...steps: Parameters<typeof AppTrace.appInitTrace>) => {
    AppTrace.appInitTrace(...steps);
    return recordedTraces();
  };

  it('is measured until the tutorial the first time, and until the home page later', async () => {
    await start();
    // The guide's key isn't stored yet, so this start is heading for the tutorial. Landing on the
    // home page must leave its trace running.
    expect(await land('LANDED_TO_HOME')).toEqual([]);
    expect(await land('LANDED_TO_TUTORIAL')).toEqual(['aos_first_time_installation_to_tutorial']);
    await DeviceStore.setItem('IS_DISPLAY_BEGINNER_GUIDE', 'true');
    await start();
    await land('LANDED_TO_HOME');
    // Landing a second time must add nothing. The first entry is still the tutorial's trace from
    // above, so it is cut off.
    expect((await land('LANDED_TO_HOME')).slice(1)).toEqual(['aos_normal_app_start_to_home']);
  });
});

it('measures a trace once, with its outcome', async () => {
  AppTrace.startTrace('login_time');
  AppTrace.stopTrace('login_time', { key: 'status', value: 'fail' });
  AppTrace.stopTrace('login_time');
  // Neither this call nor the second stop above finds a running trace, so only one is recorded.
  AppTrace.stopTrace('pdp_normal');
  expect(await recordedTraces()).toEqual(['login_time']);
  expect(recorder.list('Firebase Performance')[0]?.details).toMatchObject([{ status: 'fail' }]);
});

it('passes events to telemetry only while the remote switch is on', () => {
  const report = vi.spyOn(Telemetry, 'reportApiFailure');
  const startTrace = vi.spyOn(Telemetry, 'startTrace');
  const use = (isOn: boolean) => {
    store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { IS_ENABLE_RN_TELEMETRY: isOn } }));
    TelemetryFacade.reportApiFailure({ errorType: 'debug_log_bundle', url: '/debug', status: 500 });
    // The returned trace must have a `stop` even while the switch is off.
    TelemetryFacade.startTrace('one').stop();
    return [report.mock.calls.length, startTrace.mock.calls.length];
  };
  // The counts accumulate, and only the middle use adds to them. The last pair shows that
  // switching off takes effect without a restart.
  expect([use(false), use(true), use(false)]).toEqual([
    [0, 0],
    [1, 1],
    [1, 1],
  ]);
});
