/*
 * Runs each check on values that must pass and values that must fail, then tests the display
 * helper.
 */
import { expect, it } from 'vitest';
import * as checks from './NullCheckUtils';

// '鿕' is U+9FD5, the last character that the Chinese check accepts.
it.each([
  [checks.isNull, [undefined, null], ['', 0, false, []]],
  [checks.isNullString, [undefined, null, ''], [' ', 0]],
  [checks.isNullArray, [undefined, null, '', []], [[0], {}, 5]],
  [checks.isJson, ['{"a":1}', '[]', '1', 'true', '"a"'], [undefined, '', 'null', '0', 'false', '""', '{a}']],
  [checks.isValidURL, ['http://a', 'https://a', 'file://a'], [undefined, ' http://a', 'HTTP://a', 'ftp://a']],
  [checks.isIncludesChinese, ['a一', '鿕'], [undefined, '', 'a', '、']],
] as [(value: unknown) => boolean, unknown[], unknown[]][])('%o', (check, yes, no) => {
  // Comparing the offending values with an empty list makes a failure show which ones they were.
  expect(yes.filter((value) => !check(value))).toEqual([]);
  expect(no.filter((value) => check(value))).toEqual([]);
});

it('displays nothing for a missing value, and zero as zero', () => {
  expect([null, undefined, '', 0, ' '].map(checks.isEmptyDisplay)).toEqual(['', '', '', 0, ' ']);
});
