import { act, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { renderUnderOverlays } from '../../../tests/overlays';
import AddingAnimateView from './AddingAnimateView';
import { flightEnd, flightFrames, getPaths } from './flightPath';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const { show } = AddingAnimateView;
const pass = (time: number) => act(() => void vi.advanceTimersByTime(time));
const from = { screenX: 10, screenY: 20, time: 1000 };

it('replaces a flying token with the next one, which flies for its full duration', () => {
  renderUnderOverlays(null);
  act(() => show({ ...from, value: 'first' }));
  pass(900);
  act(() => show({ ...from, value: 'second' }));
  act(() => show({ ...from, value: 'from nowhere', screenX: 0 }));
  pass(900);
  expect(document.body).toHaveTextContent(/^second$/);
  pass(100);
  expect(screen.queryByText('second')).toBeNull();
});

it.each([
  ['to the right', { x: 200, y: -500 }],
  ['to the left', { x: -120, y: 640 }],
  ['straight down', { x: 0, y: 300 }],
])('moves in small steps and ends exactly at its target: %s', (_, end) => {
  const path = getPaths([10, 20, 10 + end.x, 20 + end.y]);
  const { inputRange, outputX, outputY } = path;
  expect([outputX[0], outputY[0], outputX.at(-1), outputY.at(-1)]).toEqual([0, 0, end.x, end.y]);
  const steps = inputRange
    .slice(1)
    .map((at) => Math.hypot(outputX[at]! - outputX[at - 1]!, outputY[at]! - outputY[at - 1]!));
  if (end.x) expect(Math.max(...steps)).toBeLessThan(1);

  const arrival = (isImage: boolean) => Object.values(flightFrames(path, isImage)).at(-1);
  const landed = (scale: number) => ({
    opacity: 0,
    transform: [{ translateX: end.x }, { translateY: end.y }, { scale: expect.closeTo(scale) }],
  });
  expect([arrival(false), arrival(true)]).toEqual([landed(0.7), landed(0.14)]);
});

it.each([
  ['the cart tab', { isMainScreen: true }, { x: 265, y: 787 }],
  ['the cart button', {}, { x: 348, y: 50 }],
  ['the express cart', { isMainScreen: true, isExpress: true }, { x: 320, y: 844 }],
])('ends at %s', (_, target, place) => expect(flightEnd(target, { width: 390, height: 844 }, 47)).toEqual(place));
