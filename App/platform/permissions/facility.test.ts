import { Platform } from 'react-native';
import { afterEach, expect, it, vi } from 'vitest';
import { checkBackgroundLocation, checkLocation } from './facility';

const answer = vi.hoisted(() => vi.fn());
vi.mock('expo-location', () => ({ getForegroundPermissionsAsync: answer, getBackgroundPermissionsAsync: answer }));
const { OS } = Platform;
afterEach(() => void (Platform.OS = OS));

it.each([
  ['android', { granted: true, android: { accuracy: 'fine' } }, ['granted', 'granted']],
  ['android', { granted: true, android: { accuracy: 'coarse' } }, ['granted', 'denied']],
  ['android', { status: 'denied', canAskAgain: true }, ['denied', 'denied']],
  ['android', { status: 'denied', canAskAgain: false }, ['blocked', 'blocked']],
  ['web', { status: 'undetermined', canAskAgain: true }, ['denied', 'denied']],
  ['web', { status: 'denied', canAskAgain: true }, ['blocked', 'blocked']],
] as const)('on %s, %o means coarse and fine location are %o', async (system, given, statuses) => {
  Platform.OS = system;
  answer.mockResolvedValue(given);
  expect(Object.values(await checkLocation())).toEqual(statuses);
});

it('reports the background location as unavailable if the build does not declare it', async () => {
  answer.mockRejectedValueOnce(new Error('You need to add ACCESS_BACKGROUND_LOCATION to the AndroidManifest'));
  expect(await checkBackgroundLocation()).toBe('unavailable');
});
