import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { useIsFullScreenWindowScene, WINDOW_SCENE_RECHECK_MS } from './windowScene';

const isWindowFullScreen = vi.hoisted(() => vi.fn<() => Promise<boolean>>());
vi.mock('@/platform/windowScene', () => ({ isWindowFullScreen }));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());
const pass = (time = 0) => act(() => vi.advanceTimersByTimeAsync(time));
const resize = () => act(() => void window.dispatchEvent(new Event('resize')));

it('asks again some time after a resize, as the first answer may be outdated', async () => {
  isWindowFullScreen.mockResolvedValue(true);
  const { result, unmount } = renderHook(() => useIsFullScreenWindowScene());
  await pass();
  expect(result.current).toBe(true);
  resize();
  await pass();
  expect(result.current).toBe(true);
  isWindowFullScreen.mockResolvedValue(false);
  await pass(WINDOW_SCENE_RECHECK_MS);
  expect(result.current).toBe(false);

  isWindowFullScreen.mockRejectedValue(new Error('No scene'));
  resize();
  await pass();
  expect(result.current).toBe(true);
  unmount();
  isWindowFullScreen.mockClear();
  resize();
  await pass(WINDOW_SCENE_RECHECK_MS);
  expect(isWindowFullScreen).not.toHaveBeenCalled();
});

it('does not query the window while disabled', async () => {
  isWindowFullScreen.mockClear();
  const { result } = renderHook(() => useIsFullScreenWindowScene(false));
  resize();
  await pass(WINDOW_SCENE_RECHECK_MS);
  expect([result.current, isWindowFullScreen.mock.calls.length]).toEqual([true, 0]);
});
