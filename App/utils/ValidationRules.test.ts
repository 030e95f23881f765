/*
 * Tries the listed rules on texts that must match and texts that must not, then tests the two
 * helpers for digits. The permitted names are derived from ValidationRules itself, so a misspelt
 * or removed rule is a type error.
 */
import { expect, it } from 'vitest';
import { ValidationRules } from './ValidationRules';

type Rules = typeof ValidationRules;
/**
 * Mapping a key to never removes it, which leaves out the functions isNumber and limitNumberInput.
 */
type Patterns = { [K in keyof Rules as Rules[K] extends { reg: RegExp } | { pattern: RegExp } ? K : never]: K };

// The repeated letters probe the length limits: 'Ab1' and 18 more make 21 characters, one above
// the password's maximum of 20.
it.each<[keyof Patterns, fine: string[], wrong: string[]]>([
  ['naturalNumber', ['0', '10'], ['01', '-1', '']],
  ['positiveInteger', ['1', '90'], ['0', '01']],
  ['phone', ['91234567', '13912345678'], ['912345678', '9123 4567']],
  ['tel', ['0755-1234567', '13912345678'], ['12912345678', '07551234567']],
  ['email', ['a.b-c@d.hk'], ['a@b.c', 'a@b.shops', 'a@b.c0']],
  ['url', ['https://larchmart.example/a?b=c', 'http://a.hk'], ['javascript:alert(1)', 'https://a', 'https://a.hk/a b']],
  ['password', ['Abcdefg1'], ['abcdefg1', `Ab1${'x'.repeat(18)}`, 'Abcdefg1!']],
  ['name', ['陳大文_A-1'], ['A B', '']],
  ['simpleName', ['陳大文A1'], ['A-1']],
  ['account', ['陳大文1'], ['abc', 'a'.repeat(17)]],
  ['smsCode', ['012345'], ['12345', '1234567']],
  ['intWithTwo', ['2', '10', '999'], ['1', '1000', '02']],
  ['intWithZero', ['0', '9999999'], ['01', '10000000']],
  ['money', ['99999.99', '0'], ['100000', '1.234', '1.']],
  ['fax', ['12345678', '852-12345678'], ['85-12345678']],
  ['wxChat', ['larch_1', `a${'b'.repeat(60)}`], ['larch', '1larch', `${'a'.repeat(60)}!`]],
  ['littleNum', ['999.99'], ['1000']],
])('%s', (name, fine, wrong) => {
  const rule = ValidationRules[name];
  const pattern = 'reg' in rule ? rule.reg : rule.pattern;
  // The patterns have no g flag, so test() remembers no position between calls.
  const passes = (text: string) => pattern.test(text);
  expect([fine.filter((text) => !passes(text)), wrong.filter(passes)]).toEqual([[], []]);
});

it('recognises and extracts digits', () => {
  const { isNumber, limitNumberInput } = ValidationRules;
  // Leading zeros are fine here, unlike in naturalNumber.
  expect(['007', '', undefined, '1a'].map(isNumber)).toEqual([true, false, false, false]);
  expect(['12-3 4', undefined].map(limitNumberInput)).toEqual(['1234', '']);
});
