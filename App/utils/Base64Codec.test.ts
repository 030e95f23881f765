/*
 * Checks the Base64 codec against Node's Buffer for all 256 byte values, then with padding,
 * missing input and errors.
 */
import { expect, it } from 'vitest';
import { atob, btoa } from './Base64Codec';

it('encodes and decodes bytes as other programs do', () => {
  const bytes = String.fromCharCode(...Array(256).keys());
  expect(btoa(bytes)).toBe(Buffer.from(bytes, 'latin1').toString('base64'));
  expect(atob(btoa(bytes))).toBe(bytes);
  expect(['', 'a', 'ab', 'abc'].map((text) => btoa(text))).toEqual(['', 'YQ==', 'YWI=', 'YWJj']);
  expect(['YQ', 'YW\nI=', '', undefined].map((text) => atob(text))).toEqual(['a', 'ab', '', '']);
  expect(() => btoa('牛')).toThrow('outside of the Latin1 range');
  // Five digits leave one over, which holds 6 bits and cannot make a byte.
  expect(() => atob('YWJjZ')).toThrow('not correctly encoded');
});
