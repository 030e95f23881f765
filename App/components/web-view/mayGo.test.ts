import { expect, it } from 'vitest';
import { mayGo } from './mayGo';

it.each([
  ['https://shop.example', undefined, true],
  ['https://shop.example', true, true],
  ['https://shop.example', false, false],
  ['about:blank', undefined, true],
  ['tel:999', true, false],
  ['intent://pay?https://shop.example', undefined, false],
])('a page that wants to go to %s, which its screen allows (%s)', (url, answer, expected) => {
  expect(mayGo(url, answer === undefined ? undefined : () => answer)).toBe(expected);
});
