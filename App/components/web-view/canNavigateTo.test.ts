import { Linking } from 'react-native';
import { expect, it, vi } from 'vitest';
import { canNavigateTo } from './canNavigateTo';

it.each([
  ['https://shop.example', undefined, true],
  ['https://shop.example', true, true],
  ['https://shop.example', false, false],
  ['about:blank', undefined, true],
  ['tel:999', false, false, 'tel:999'],
  ['mailto:help@shop.example', undefined, false, 'mailto:help@shop.example'],
  ['sms:999', true, false],
  ['intent://pay?https://shop.example', undefined, false],
])('decides whether a page may open %s, if its screen answers %s', (url, answer, expected, ...opened) => {
  const open = vi.spyOn(Linking, 'openURL').mockClear().mockResolvedValue(undefined);
  expect(canNavigateTo(url, answer === undefined ? undefined : () => answer)).toBe(expected);
  expect(open.mock.calls.flat()).toEqual(opened);
});
