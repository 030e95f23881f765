/*
 * Tests the update check and its popups: how versions compare, which store URL is returned, what
 * the shopper can do in each popup, and on which systems an update is demanded. The installed
 * version is fixed by a mock. Popups are rendered through the overlay helper, and time is advanced
 * by hand before checking whether they have gone.
 */
import { fireEvent, screen } from '@testing-library/react';
import { act } from '@testing-library/react';
import { Linking, Platform } from 'react-native';
import '@/components/popups';
import { afterEach, expect, it, vi } from 'vitest';
import { details } from '@/platform/device/details';
import { store } from '../../../tests/app';
import { advanceTime, renderUnderOverlays } from '../../../tests/overlays';
import { checkForceUpdate, showHardUpdatePopup, showSoftUpdatePopup } from './ForceUpdate';
import { getForceUpdate } from './start';

// Replaces only the version and keeps the module's other exports. The expected results below are
// relative to 7.18.2.
vi.mock('@/platform/build', async (load) => ({ ...(await load<object>()), appVersion: '7.18.2' }));

const { OS } = Platform;
// One test assigns `Platform.OS`, which would otherwise carry over into the next.
afterEach(() => void (Platform.OS = OS));

const STORE = { AOS_DOWNLOAD_URL: 'https://store.example/app', AOS_HUAWEI_DOWNLOAD_URL: 'https://other.example/app' };

it.each([
  ['7.19.0', '7.19.0', 1, 1],
  ['7.9', '7.18.3', -1, 1],
  ['7.0.0', '7.18.2', -1, 0],
  ['7.18.2.0', '7.18.2.1', 0, 1],
  ['7.x', '7.19.0', false, false],
  [undefined, undefined, false, false],
])('checks the versions %s and %s', async (AOS_HARD_VERSION, AOS_SOFT_VERSION, forceHardUpdate, forceSoftUpdate) => {
  const group = { AOS_HARD_VERSION, AOS_SOFT_VERSION, ...STORE };
  expect(await checkForceUpdate({ AOS_APP_VERSION: group })).toMatchObject({ forceHardUpdate, forceSoftUpdate });
});

it('returns the URL of the phone’s own app store, and no update without settings', async () => {
  const versions = { AOS_HARD_VERSION: '1', AOS_SOFT_VERSION: '1', ...STORE };
  const urlFor = async (manufacturer: string) => {
    Object.assign(details, { manufacturer });
    const check = await checkForceUpdate({ AOS_APP_VERSION: versions });
    // The result for unreadable versions has no URL, so the type requires this check.
    return 'download_url' in check && check.download_url;
  };
  // Relies on the key order of `STORE`: the general store first, then the one for Huawei phones.
  expect([await urlFor('Larch'), await urlFor('HUAWEI')]).toEqual(Object.values(STORE));
  expect(await checkForceUpdate()).toEqual({ forceHardUpdate: false, forceSoftUpdate: false });
});

it('leaves no choice about a hard update, and lets the shopper postpone a soft one', async () => {
  const open = vi.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  renderUnderOverlays(null);
  // `String.raw` keeps the backslash and the "n" as two characters, as they come from the shop's
  // editor.
  const message = { heading: 'A new app', message: String.raw`First.\nSecond.\nThird.`, buttonText: 'Update' };

  act(() => showHardUpdatePopup(message, STORE.AOS_DOWNLOAD_URL));
  expect(screen.getByText(/First/).textContent).toBe(String.raw`First.` + '\n' + String.raw`Second.\nThird.`);
  // With an empty cancel text, the popup offers the update button alone.
  expect(screen.getAllByRole('button')).toHaveLength(1);
  fireEvent.click(screen.getByRole('button', { name: 'Update' }));
  await advanceTime(1000);
  expect(open).toHaveBeenCalledWith(STORE.AOS_DOWNLOAD_URL);
  // Still there after the button was pressed, so returning from the app store doesn't let the
  // shopper past it.
  expect(screen.getByText('A new app')).toBeVisible();

  act(() => showSoftUpdatePopup({ ...message, heading: 'A better app' }));
  fireEvent.click(screen.getByRole('button', { name: 'Not now' }));
  await advanceTime(1000);
  expect(screen.queryByText('A better app')).toBeNull();
});

it.each([
  ['android', 1],
  ['ios', 0],
  ['web', 0],
] as const)('requires an update only on Android: %s', async (system, popups) => {
  Platform.OS = system;
  renderUnderOverlays(null);
  // Newer than the mocked version for both kinds of update, so only the system decides whether a
  // popup appears.
  const buConfig = { AOS_APP_VERSION: { AOS_HARD_VERSION: '8.0.0', AOS_SOFT_VERSION: '8.0.0', ...STORE } };
  const androidMsg = [
    { messageCode: 'AOS_HARD_UPDATE', heading: `Required on ${system}`, message: '', buttonText: 'Update' },
  ];
  await act(() => getForceUpdate({ ...store.getState().base, buConfig, androidMsg }));
  // The heading names the system, so the count covers only the popup of this row.
  expect(screen.queryAllByText(`Required on ${system}`)).toHaveLength(popups);
});
