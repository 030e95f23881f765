/*
 * Takes one sink through the three states of permission: unknown, granted and refused. The order
 * matters, because the state is unknown only until collection is first switched on or off.
 */
import { expect, it } from 'vitest';
import { recorder } from '@/platform/recorder';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import { createFirebaseSink } from './FirebaseSink';

/**
 * The test's event names all begin with "a", which separates them from calls such as
 * `setCollectionEnabled`.
 */
const recordedEvents = () =>
  recorder.list('Firebase Analytics').flatMap(({ call }) => (call.startsWith('a') ? [call] : []));

it('keeps the first events until they may be sent, and drops those without consent', async () => {
  const sink = createFirebaseSink();
  sink.log('app_exit', {});
  for (let i = 0; i < 100; i++) sink.log('api_timing', {});
  expect(recordedEvents()).toEqual([]);
  await FirebaseAnalytics.setCollectionEnabled(true);
  sink.log('api_failure', {});
  // Of the 101 early events the first 20 are kept, app_exit and 19 timings. The failure makes 21.
  expect([recordedEvents().length, recordedEvents()[0], recordedEvents().at(-1)]).toEqual([
    21,
    'app_exit',
    'api_failure',
  ]);

  recorder.clear();
  await FirebaseAnalytics.setCollectionEnabled(false);
  // A refused event isn't kept, so enabling collection afterwards doesn't bring it back.
  sink.log('api_retry', {});
  await FirebaseAnalytics.setCollectionEnabled(true);
  sink.log('auth_logout', {});
  expect(recordedEvents()).toEqual(['auth_logout']);
});
