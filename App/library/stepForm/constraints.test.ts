/*
 * Checks the rules of a field one at a time, through a table of constraint, value and expected
 * answer, and then together for a whole field. The pattern rule gets the most attention, because
 * it falls back to simpler matching when an engine or a pattern does not work with the `u` flag.
 * One case replaces the global RegExp to force that fallback and has to restore it before it
 * compares results.
 */
import { expect, it, vi } from 'vitest';
import type { FieldConstraint, FormField } from '@/services/forms/records';
import { checkConstraint, checkConstraints } from './constraints';
import type { StepInputValue } from './types';

/**
 * The fields carry just a name, which is what the comparing rules look up.
 */
const holding = (values: Record<string, unknown>): StepInputValue[] =>
  Object.entries(values).map(([name, value]) => ({ field: { name }, value }));
const length = (min?: number, max?: number): FieldConstraint => ({ type: 'length', parameters: { min, max } });
const pattern = (regex?: string): FieldConstraint => ({ type: 'pattern', parameters: { regex } });
const same: FieldConstraint = { type: 'equalsTo', parameters: { fieldCompare: 'password' } };
const phone: FieldConstraint = {
  type: 'dynamicPattern',
  parameters: { fieldCompare: 'country', valuesCompare: { entry: [{ key: '852', value: '^[4-9]\\d{7}$' }] } },
};
const required: FieldConstraint = { type: 'required' };
const chinese = '^[\\p{InCJKUnifiedIdeographs}\\x{3400}]+$';

// Length counts UTF-16 units, so two characters outside the basic plane count as 4 and still fit.
// Empty text passes every rule but the required one, and a list is tested by that rule alone. A
// length rule without both limits, or a pattern rule without a pattern, refuses any filled text.
it.each<[FieldConstraint, unknown, boolean, Record<string, unknown>?]>([
  [required, '', false],
  [required, null, false],
  [required, [], false],
  [required, [''], true],
  [required, 0, true],
  [length(2, 4), '', true],
  [length(2, 4), 'a', false],
  [length(2, 4), 'abcd', true],
  [length(2, 4), 'abcde', false],
  [length(2, 4), '𠀀𠀀', true],
  [length(undefined, 4), 'ab', false],
  [length(2, 4), ['a'], true],
  [pattern('b'), 'abc', true],
  [pattern('^b'), 'abc', false],
  [pattern(), 'abc', false],
  [pattern(), '', true],
  [pattern('^[\\p{L} ]+$'), '陳 Élodie 𠀀', true],
  [pattern('^[\\p{L} ]+$'), '陳 1', false],
  [pattern(chinese), '㐀陳', true],
  [pattern(chinese), 'Chan', false],
  // This dash is only valid without the `u` flag, and the single bracket is never valid.
  [pattern('^[\\w-\\.]+@$'), 'a-b.c@', true],
  [pattern('^[\\w-\\.]+@$'), 'a b@', false],
  [pattern('('), 'abc', true],
  [same, 'Larch', true, { password: 'Larch' }],
  [same, 'Larch', false, { password: 'larch' }],
  [same, 'Larch', false],
  [phone, '51112222', true, { country: '852' }],
  [phone, '11112222', false, { country: '852' }],
  [phone, '51112222', false, { country: '1' }],
  [phone, '', true, { country: '1' }],
  [{ type: 'unheardOf' }, 'abc', true],
])('%o accepts %o: %s, with the other fields %o', (constraint, value, isTaken, beside = {}) => {
  // The empty field depends on no other, so the rule itself decides.
  expect(checkConstraint({}, value, constraint, holding(beside))).toBe(isTaken);
});

it('matches Unicode categories even in engines that do not support them', () => {
  const Strict = RegExp;
  // Regular expression literals do not go through the global name, so the stub affects just the
  // patterns built at run time.
  vi.stubGlobal(
    'RegExp',
    class extends Strict {
      constructor(source: string, flags?: string) {
        // This is the error that a real engine throws for a pattern it cannot compile, and it
        // sends the check to the fallback.
        if (flags) throw new SyntaxError('No such escape');
        super(source);
      }
    },
  );
  const takes = (regex: string, value: string) => checkConstraint({}, value, pattern(regex));
  const name = "^[\\p{L}\\p{M}\\p{Z}'-]+$";
  // The accented e needs the table of marks, and 𠀀 arrives as two halves that must both match. The
  // alone group has its class outside brackets, where the fallback has to add them.
  const results = {
    taken: ['陳大文', 'Élodie', 'e\u0301', '𠀀', "O'Neil-Ng"].map((value) => takes(name, value)),
    refused: ['4', 'a、', '😀'].map((value) => takes(name, value)),
    alone: [takes('^\\p{N}+$', '٠1'), takes('^\\p{P}$', '、'), takes('^\\p{P}$', 'a')],
  };
  vi.unstubAllGlobals();
  expect(results).toEqual({
    taken: Array<boolean>(5).fill(true),
    refused: Array<boolean>(3).fill(false),
    alone: [true, true, false],
  });
});

it('ignores the rules of a field that another one has switched off, and reports every broken rule otherwise', () => {
  const code = (constraint: FieldConstraint, msgCode: string) => ({ ...constraint, msgCode });
  const field: FormField = {
    dependsOnField: 'wantsNews',
    dependsOnFieldValueIsIn: ['yes'],
    constraints: [code(required, 'MISSING'), code(length(3, 5), 'LENGTH'), code(pattern('^a'), 'PATTERN')],
  };
  const errors = (value: string, wantsNews?: string) =>
    checkConstraints(field, value, wantsNews === undefined ? [] : holding({ wantsNews }));
  // Empty text breaks just the required rule, and 'b' is both too short for 3 to 5 and without its
  // leading a. In the last call the parent has no entry, so the rules apply.
  expect([errors('', 'yes'), errors('b', 'yes'), errors('', 'no'), errors('')]).toEqual([
    ['MISSING'],
    ['LENGTH', 'PATTERN'],
    [],
    ['MISSING'],
  ]);
});
