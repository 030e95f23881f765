import { expect, it, vi } from 'vitest';

it.each([
  ['ios', true],
  ['android', false],
] as const)('recognises a restart by an update on iOS only: %s', async (os, isOld) => {
  const startApp = async () => {
    vi.resetModules();
    const { Platform } = await import('react-native');
    vi.spyOn(Platform, 'OS', 'get').mockReturnValue(os);
    return import('./updateRestart');
  };
  const first = await startApp();
  first.markRestartByUpdate();
  const second = await startApp();
  const third = await startApp();
  expect([first, second, third].map(({ isInitialLinkStale }) => isInitialLinkStale)).toEqual([false, isOld, false]);
});
