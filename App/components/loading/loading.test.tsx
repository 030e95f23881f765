import { act, fireEvent, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useEffect } from 'react';
import { Pressable, Text } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { onBackKey } from '@/platform/backKey';
import { advanceTime, renderUnderOverlays } from '../../../tests/overlays';
import { Screens } from '../../../tests/Screens';
import { Loading } from './Loading';
import { LoadingView } from './LoadingView';

const call = (...calls: (() => unknown)[]) =>
  act(() => {
    for (const each of calls) each();
  });
/** Whether the indicator is visible, and whether the app can be used. */
const state = () => [screen.queryByRole('progressbar') !== null, screen.queryByRole('button') !== null];
const SHOWN = [true, false];
const TRANSPARENT = [false, false];
const GONE = [false, true];

const Cart = () => (
  <Pressable role="button">
    <Text>Buy</Text>
  </Pressable>
);
function Delivery() {
  useEffect(
    () =>
      onBackKey(() => {
        setTimeout(() => NavigationService.goBack());
        return true;
      }),
    [],
  );
  return null;
}

beforeEach(() => {
  renderUnderOverlays(
    <>
      <Screens of={{ Cart, Delivery }} />
      <LoadingView />
    </>,
  );
});

it('closes at the first "hidden", however often it was shown', () => {
  call(Loading.showWater, () => Loading.show(true, true));
  expect(state()).toEqual(SHOWN);
  call(Loading.hidden);
  expect(state()).toEqual(GONE);
});

it('blocks touches even while it is transparent', () => {
  for (const show of [Loading.show, Loading.showTransparent, Loading.showGrey]) {
    call(() => show());
    expect(state()).toEqual(TRANSPARENT);
    call(Loading.hidden);
    expect(state()).toEqual(GONE);
  }
});

it('blocks taps on the page even if the overlay itself receives none, as on phones', async () => {
  vi.useRealTimers();
  call(Loading.show);
  await expect(userEvent.click(screen.getByText('Buy'))).rejects.toThrow('pointer-events');
  call(Loading.hidden);
  await userEvent.click(screen.getByText('Buy'));
});

it('stays open while pinned, even if it is shown and hidden meanwhile', () => {
  call(Loading.showAlways, Loading.hidden);
  expect(state()).toEqual(SHOWN);
  call(Loading.show, Loading.hidden);
  expect(state()).toEqual(TRANSPARENT);
  call(Loading.hideAlways);
  expect(state()).toEqual(GONE);
});

it('stays open while held, even if other requests finish, but not on another screen', () => {
  let uncover = () => {};
  const hold = () => void (uncover = Loading.hold());
  call(hold, Loading.hidden);
  expect(state()).toEqual(SHOWN);
  call(uncover);
  expect(state()).toEqual(GONE);
  call(hold, () => NavigationService.navigate('Delivery'));
  expect(state()[0]).toBe(true);
  call(Loading.hidden);
  expect(state()[0]).toBe(false);
  call(uncover, () => NavigationService.goBack());
});

it('closes after two minutes if it is never hidden, but not during a payment', async () => {
  call(Loading.hold, Loading.showWater);
  await advanceTime(119_000);
  expect(state()).toEqual(SHOWN);
  await advanceTime(1000);
  expect(state()).toEqual(GONE);
  // The next request is not affected by the old hold.
  call(Loading.showWater, Loading.hidden);
  expect(state()).toEqual(GONE);
  call(Loading.showAlways);
  await advanceTime(120_000);
  expect(state()).toEqual(SHOWN);
  call(Loading.hideAlways);
});

it.each([
  ['closes with the screen that the shopper leaves', Loading.showWater, GONE],
  ['stays open on the next screen if showAlways was used', Loading.showAlways, SHOWN],
])('%s', async (_, cover, then) => {
  call(cover);
  // When the app itself navigates, the overlay stays open.
  call(() => NavigationService.navigate('Delivery'));
  expect(state()).toEqual(SHOWN);
  call(() => fireEvent.keyDown(document.body, { key: 'Escape' }));
  await advanceTime(0);
  expect([NavigationService.navigationRef.getCurrentRoute()?.name, state()]).toEqual(['Cart', then]);
  call(Loading.hideAlways);
});
