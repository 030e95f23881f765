/*
 * Checks the font weight of the text styles per platform. The styles read the platform once, when
 * their module loads, so it is imported anew after the platform has been mocked.
 */
import { afterEach, expect, it, vi } from 'vitest';

async function stylesOn(os: 'android' | 'ios' | 'web') {
  // Without this, a later test would get the styles that were cached for an earlier platform.
  vi.resetModules();
  const { Platform } = await import('react-native');
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue(os);
  return (await import('./textStyles')).textStyles;
}
afterEach(() => void vi.restoreAllMocks());

it('sets no font weight on iPhones, which would then render "Roboto-Bold" as regular', async () => {
  const styles = await stylesOn('ios');
  expect(Object.entries(styles).filter(([, style]) => 'fontWeight' in style)).toEqual([]);
});

it.each(['android', 'web'] as const)('makes Chinese titles bold on %s, and overrides a bolder style', async (os) => {
  const { title, body } = await stylesOn(os);
  expect(title).toMatchObject({ fontWeight: '700' });
  expect({ ...title, ...body }).toMatchObject({ fontFamily: 'Roboto-Regular', fontWeight: 'normal' });
});
