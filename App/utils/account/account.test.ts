/*
 * Checks the account helpers for passwords, mobile numbers, amounts, the staff discount and
 * membership tiers, mostly with tables of inputs and expected answers. The validators answer in
 * different shapes: a list of broken rules, a single error, or false for a number that is fine.
 */
import { describe, expect, it } from 'vitest';
import { setAppStore } from '@/store/AppStore';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import { multifunctionInputVerify, phoneValidator, phoneValidatorWrapper, PrefixChangeValidatePhone } from './contacts';
import {
  formatMoneyWithCommaAndDollar,
  formatNumberWithComma,
  getCustomerGroup,
  userTypeVirtualCardFace,
} from './MemberTierHelpers';
import { validatorConfirmPwd, validatorPwd } from './passwords';
import { UserTier, UserType } from './UserTypeEnums';

setAppStore(createAppStore(reducers, function* () {}, []).store);
const MISSING = 'Please enter a mobile number';
const WRONG = 'This mobile number is incomplete or invalid';

describe('passwords', () => {
  // The order counts, as toEqual compares it too.
  const all = ['passwordCharacter', 'passwordUpperCase', 'passwordLowerCase', 'passwordDigit'];
  // Spaces and symbols are allowed by these rules, so 'Abcdef 1!' passes. The last case has 21
  // characters, one too many.
  it.each([
    [undefined, all],
    ['', all],
    [12345678, []],
    ['Abcdefg1', []],
    ['Abcdef 1!', []],
    ['abcdefg1', ['passwordUpperCase']],
    ['Abcdefgh', ['passwordDigit']],
    ['Abc1', ['passwordCharacter']],
    [`Ab1${'x'.repeat(18)}`, ['passwordCharacter']],
  ])('%o still breaks %o', (pwd, rules) => {
    expect(validatorPwd(pwd, { pwd }).map(({ message }) => message)).toEqual(rules);
  });

  it('requires the same password twice, without symbols', () => {
    const message = (pwd: string, checkPwd?: string) => validatorConfirmPwd(checkPwd, { pwd, checkPwd })?.message;
    expect(message('Abcdefg1', 'Abcdefg1')).toBeUndefined();
    // Without a first password there is nothing to compare, so no error is shown.
    expect(message('', 'Abcdefg1')).toBeUndefined();
    expect(message('Abcdefg2', 'Abcdefg1')).toBe('The two passwords are not the same');
    // A symbol and a missing repetition both lead to the message about length.
    expect([message('Abcdefg1!', 'Abcdefg1!'), message('Abcdefg1')]).toEqual(
      Array(2).fill(expect.stringContaining('8 to 20')),
    );
  });
});

describe('mobile numbers', () => {
  // The prefix decides the length: eight digits for +852 and +853, eleven for +86. Spaces are not
  // removed, so '9123 4567' fails.
  it.each([
    ['91234567', '+852', false],
    ['9123456', '+852', WRONG],
    ['9123 4567', '+852', WRONG],
    ['61234567', '+853', false],
    ['13912345678', '+86', false],
    ['91234567', '+86', WRONG],
    ['91234567', undefined, false],
    ['13912345678', '+44', WRONG],
    ['', '+86', MISSING],
  ])('%s with %s: %s', (value, prefix, message) => expect(phoneValidator(value, prefix)).toBe(message));

  it('ignores events, and treats an empty object as a missing number', () => {
    // An object with nativeEvent is taken for an event, not for a value, and gives no error.
    expect([{ nativeEvent: {} }, {}, undefined, '912'].map((value) => phoneValidatorWrapper(value))).toEqual([
      false,
      MISSING,
      MISSING,
      WRONG,
    ]);
  });

  it('are checked again for a new prefix', () => {
    // The map plays the part of the form: one callback records an error under the field's name,
    // the other removes it. Eight digits are too few for +86 but right for +852, so the second
    // check must clear the error of the first.
    const errors = new Map<string, unknown>();
    const check = PrefixChangeValidatePhone(
      'mobile',
      () => ({ mobile: '91234567' }),
      ({ name, message }) => errors.set(name, message),
      ({ name }) => errors.delete(name),
    );
    check('+86');
    expect(errors.get('mobile')).toBe(WRONG);
    check('+852');
    expect(errors.size).toBe(0);
  });

  it('share a field with e-mail addresses', () => {
    // With a prefix the input is checked as a phone number, where 8 or 11 digits pass but 9 do
    // not; without one it is checked as an e-mail address. Valid input gives undefined.
    const verify = multifunctionInputVerify({ phoneMessage: 'phone', emailMessage: 'email' });
    const phones = ['91234567', '13912345678', '912345678'].map((inputValue) =>
      verify({ inputValue, phonePrefixValue: '+852' }),
    );
    const emails = ['a.b-c@d.hk', 'a@b', 'a@b.c', 'a@b.shops', undefined].map((inputValue) => verify({ inputValue }));
    expect([phones, emails]).toEqual([
      [undefined, undefined, 'phone'],
      [undefined, 'email', 'email', 'email', 'email'],
    ]);
  });
});

// toLocaleString keeps at most three decimals by default, so 1000.5678 is rounded.
it.each([
  [12345, '12,345'],
  ['1000.5678', '1,000.568'],
  ['abc', 'abc'],
])('formats %o as "%s"', (value, text) => expect(formatNumberWithComma(value)).toBe(text));

// Only digits and points are kept: 'HK$0012,000' becomes '0012000', and BigInt drops the leading
// zeros. In '$.50' the empty units count as 0. The space after "HK$" appears only while virtual
// card faces are disabled.
it.each([
  ['1000.5', '$1,000.5', '= HK$ 1,000.5'],
  ['HK$0012,000', '$12,000', '= HK$ 12,000'],
  ['$.50', '$0.50', '= HK$ 0.50'],
  ['', ' -', ' -'],
])('formats the amount %o as "%s"', (amount, plain, equal) =>
  expect([formatMoneyWithCommaAndDollar(amount), formatMoneyWithCommaAndDollar(amount, true)]).toEqual([plain, equal]),
);

// A member needs 51, 52 or the pair 56 and 101, and also 54 or 55, where 54 wins. Codes of all
// groups are pooled, so 56 and 101 may come from different ones.
it.each([
  [[['51', '55']], UserType.Spouse],
  [[['51', '54', '55']], UserType.Staff],
  [[['56'], ['101', '54']], UserType.Staff],
  [[['56', '54']], UserType.NonStaff],
  [[['54']], UserType.NonStaff],
  [[['51']], UserType.NonStaff],
  [undefined, UserType.NonStaff],
])('recognises staff by their segments %j', (segments, group) => {
  const userGroups = segments?.map((crmSegmentCodes, i) => ({ uid: String(i), crmSegmentCodes }));
  expect(getCustomerGroup({ userGroups })).toBe(group);
});

// The highest tier needs segment 11 in the group 'diamond' itself. With 12 instead, 'elite' still
// gives VIP.
it.each([
  [['vip', 'diamond'], ['11'], UserTier.Diamond],
  [['elite', 'diamond'], ['12'], UserTier.VIP],
  [['diamond'], undefined, UserTier.Normal],
])('shows a member of %j with the segments %j the right card', (groups, crmSegmentCodes, tier) =>
  expect(userTypeVirtualCardFace({ userGroups: groups.map((uid) => ({ uid, crmSegmentCodes })) })).toBe(tier),
);
