import { expect, it, vi } from 'vitest';

it.each([
  ['ios', true],
  ['android', false],
] as const)('an update on %s continues the visit, and only iOS still reports the old link', async (os, isOld) => {
  const startApp = async () => {
    vi.resetModules();
    const { Platform } = await import('react-native');
    vi.spyOn(Platform, 'OS', 'get').mockReturnValue(os);
    const { otherTabs } = await import('../otherTabs.ts');
    return { ...(await import('./updateRestart')), isSameVisit: await otherTabs.isSameVisit() };
  };
  const first = await startApp();
  first.markRestartByUpdate();
  const second = await startApp();
  const third = await startApp();
  expect([first, second, third].map(({ isInitialLinkStale }) => isInitialLinkStale)).toEqual([false, isOld, false]);
  expect([first, second, third].map(({ isSameVisit }) => isSameVisit)).toEqual([false, true, false]);
});
