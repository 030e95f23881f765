import { act, screen } from '@testing-library/react';
import { Pressable, Text } from 'react-native';
import { beforeEach, expect, it } from 'vitest';
import { renderUnderOverlays } from '../../../tests/overlays';
import { Loading } from './Loading';
import { LoadingView } from './LoadingView';

const call = (...calls: (() => unknown)[]) =>
  act(() => {
    for (const each of calls) each();
  });
/** Whether something is to be seen, and whether the app can be used. */
const state = () => [screen.queryByRole('progressbar') !== null, screen.queryByRole('button') !== null];
const SHOWN = [true, false];
const TRANSPARENT = [false, false];
const GONE = [false, true];

beforeEach(() => {
  renderUnderOverlays(
    <>
      <Pressable role="button">
        <Text>Buy</Text>
      </Pressable>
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

it('keeps the app from touches also when there is nothing to see', () => {
  for (const show of [Loading.show, Loading.showTransparent, Loading.showGrey]) {
    call(() => show());
    expect(state()).toEqual(TRANSPARENT);
    call(Loading.hidden);
    expect(state()).toEqual(GONE);
  }
});

it('stays while it is pinned, whatever the steps in between call', () => {
  call(Loading.showAlways, Loading.hidden);
  expect(state()).toEqual(SHOWN);
  call(Loading.show, Loading.hidden);
  expect(state()).toEqual(TRANSPARENT);
  call(Loading.hideAlways);
  expect(state()).toEqual(GONE);
});
