import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { createPullGesture, type PullPhase, type PullSettings } from './createPullGesture';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

function start(settings: PullSettings = {}) {
  const phases: PullPhase[] = [];
  const onRefresh = vi.fn();
  const pull = createPullGesture((phase) => phases.push(phase));
  pull.configure({ onRefresh, ...settings });
  const drag = (right: number, down: number, from = 200) => {
    pull.touchStart({ pageX: 100, pageY: from - down });
    return pull.touchMove({ pageX: 100 + right, pageY: from });
  };
  return { pull, drag, onRefresh, phase: () => phases.at(-1) };
}

const home = { configKey: 'home', homeHeaderHeight: 100 };
it.each<[string, [right: number, down: number, at?: number], PullSettings, boolean]>([
  ['a small move down', [0, 5], {}, false],
  ['a pull', [4, 6], {}, true],
  ['a push up', [0, -80], {}, false],
  ['a swipe sideways', [-10, 30], {}, false],
  ['a long diagonal pull', [10, 60], {}, true],
  ['a diagonal pull over the home banners', [10, 60, 250], home, false],
  ['a diagonal pull below the home banners', [10, 60, 300], home, true],
  ['a straight pull over the home banners', [0, 60, 250], home, true],
  ['a diagonal pull at the same height on another page', [10, 60, 250], { ...home, configKey: 'news' }, true],
])('detects whether %s is a pull', (_, move, settings, isPull) => {
  expect(start(settings).drag(...move)).toBe(isPull);
});

it.each([
  ['down', [8, 14], true],
  ['sideways', [14, 8], false],
] as const)('when Android stops reporting a touch, judges it by its direction: %s', (_, [right, down], isPull) => {
  const { pull, drag, phase } = start();
  drag(right, down);
  pull.touchTaken();
  expect(phase() === 'pulling').toBe(isPull);
});

it('refreshes once, half a second after the last touch', () => {
  const { pull, drag, onRefresh, phase } = start();
  drag(0, 40);
  vi.advanceTimersByTime(400);
  pull.touchEnd();
  vi.advanceTimersByTime(499);
  expect(onRefresh).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect([onRefresh.mock.calls.length, phase()]).toEqual([1, 'refreshing']);

  expect(drag(0, 40)).toBe(false);
  pull.touchEnd();
  vi.runAllTimers();
  expect(onRefresh).toHaveBeenCalledOnce();

  pull.loaded();
  expect([phase(), pull.touchMove({ pageX: 100, pageY: 201 }), drag(0, 40)]).toEqual(['init', false, true]);
});

it('ignores pulls on a scrolled list until it is back at the top', () => {
  const offsets: number[] = [];
  const { pull, drag } = start({ onScrollOffset: (offset) => offsets.push(offset) });
  pull.scroll(120);
  expect(drag(0, 80)).toBe(false);
  pull.scroll(0);
  expect(drag(0, 80)).toBe(true);
  expect(offsets).toEqual([120]);
});
