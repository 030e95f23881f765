import { afterEach, expect, it, vi } from 'vitest';

async function stylesOn(os: 'ios' | 'web') {
  vi.resetModules();
  const { Platform } = await import('react-native');
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue(os);
  return (await import('./textStyles')).textStyles;
}
afterEach(() => void vi.restoreAllMocks());

it('sets no font weight on phones, which would then render "Roboto-Bold" as regular', async () => {
  const styles = await stylesOn('ios');
  expect(Object.entries(styles).filter(([, style]) => 'fontWeight' in style)).toEqual([]);
});

it('overrides a bolder style in a browser', async () => {
  const { title, body } = await stylesOn('web');
  expect({ ...title, ...body }).toMatchObject({ fontFamily: 'Roboto-Regular', fontWeight: 'normal' });
});
