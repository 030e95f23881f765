/*
 * Checks how the splash image is fitted to a window, on tablets and other devices.
 */
import { expect, it, vi } from 'vitest';

it.each([
  [true, ['cover', 'contain']],
  [false, ['cover', 'cover']],
])('shows the whole splash image on an open foldable (tablet: %s)', async (isTablet, modes) => {
  // `isTablet` is fixed on import, so each case needs a fresh module, loaded after the mock is
  // set.
  vi.resetModules();
  vi.doMock('@/platform/device', () => ({ isTablet }));
  const { getSplashResizeMode } = await import('./foldable');
  const windows = [
    { width: 700, height: 500 },
    { width: 800, height: 650 },
  ];
  expect(windows.map(getSplashResizeMode)).toEqual(modes);
});
