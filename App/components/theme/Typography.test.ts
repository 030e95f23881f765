/*
 * Checks how text and layout sizes follow the device width, and how they are rounded. Tests whose
 * numbers depend on whole pixels set the screen density first, and the mock is removed after each
 * test.
 */
import { PixelRatio } from 'react-native';
import { afterEach, expect, it, vi } from 'vitest';
import { SCALE_MAX_WIDTH, scaleByDeviceWidth, scalePx } from './DeviceScale';
import { getTypography, Typography } from './Typography';

const onScreenWithDensity = (density: number) => vi.spyOn(PixelRatio, 'get').mockReturnValue(density);
afterEach(() => void vi.restoreAllMocks());

it('keeps the design sizes at the design width, and if no width is known', () => {
  for (const width of [375, '375', { width: 375 }, undefined]) {
    const { zeplin, font } = getTypography(width);
    expect([zeplin.font14, zeplin.font170, font.ultraLarge]).toEqual([14, 170, 60]);
  }
});

it('scales text with the width, to whole points, up to the widest phone', () => {
  onScreenWithDensity(3);
  const { zeplin } = getTypography(375 * 1.1);
  // 14 * 1.1 is 15.4 points, or 46.2 pixels at density 3. Rounded to 46 pixels, that is 15.33
  // points, and so 15.
  expect([zeplin.font10, zeplin.font14]).toEqual([11, 15]);
  expect(getTypography(1024).zeplin).toEqual(getTypography(SCALE_MAX_WIDTH).zeplin);
});

it('can be called with a width or read directly', () => {
  expect(Typography.zeplin.font12).toEqual(expect.any(Number));
  expect(Typography(375).textWhite14).toMatchObject({ fontSize: 14, color: '#FFFFFF' });
});

it('scales layout sizes without rounding, and returns non-numeric values unchanged', () => {
  // 300 / 375 is 0.8, so 10 becomes 8.
  expect(scaleByDeviceWidth(10, 300)).toBe(8);
  expect(scaleByDeviceWidth('10', 300)).toBe(8);
  // A width of 0 is treated like no width at all.
  expect(scaleByDeviceWidth(10, 0)).toBe(scaleByDeviceWidth(10));
  for (const value of ['', undefined, '50%']) expect(scaleByDeviceWidth(value, 300)).toBe(value);
});

it('snaps a size to whole pixels', () => {
  onScreenWithDensity(2.625);
  // 17.6 points are 46.2 pixels at this density, which round to 46.
  expect(scalePx(17.6)).toBe(46 / 2.625);
});
