import { expect, it } from 'vitest';
import type { FormDefinition, FormField } from '@/services/forms/records';
import {
  alignMobileFieldsValue,
  cleanHtml,
  getFormInputValueByFieldName,
  getFormValueByFieldName,
  getNextStepIndexByStepId,
  getOptionListKeys,
  getOtpRequestInfo,
  getValueByDataReadKey,
  isToggleChildrenField,
  isToggleParentField,
  setFormInputValueByFieldName,
} from './fieldAccess';

const formOf = (...fields: FormField[]): FormDefinition => ({ steps: [{ id: 'first', fields }] });

it('reads the value of a field, even an emptied one', () => {
  const form = formOf({ name: 'a', inputValue: '', defaultValue: 'old' }, { name: 'b', defaultValue: 'old' });
  expect(['a', 'b', 'c'].map((name) => getFormValueByFieldName(form, 0, name))).toEqual(['', 'old', undefined]);
  expect([getFormInputValueByFieldName(form, 0, 'b'), getFormValueByFieldName(form, 1, 'a')]).toEqual([
    undefined,
    undefined,
  ]);
});

it('sets one property of a field, or several at once, in the form itself', () => {
  const form = formOf({ name: 'a' }, { name: 'b' });
  setFormInputValueByFieldName(form, 0, 'a', 'inputValue', '1');
  expect(setFormInputValueByFieldName(form, 0, 'b', ['isEnableOTPBtn', 'isLockRightBtn'], [true, false])).toBe(form);
  expect(form.steps?.[0]?.fields).toEqual([
    { name: 'a', inputValue: '1' },
    { name: 'b', isEnableOTPBtn: true, isLockRightBtn: false },
  ]);
  expect(setFormInputValueByFieldName({}, 0, 'a', 'inputValue', '1')).toEqual({});
});

const ADDRESS = { address: { line1: 'Flat 1', line2: '', line3: 'Pier' }, town: 'Central' };
it.each<[string, FormField]>([
  [
    'Flat 1\nPier',
    { specialType: 'MULTILINE', dtoFieldsForDataRead: ['address.line1', 'address.line2', 'address.line3'] },
  ],
  ['Pier', { dtoFieldsForDataRead: ['address.line1', 'address.line3'] }],
  ['Central', { dtoFieldsForDataRead: ['home.town'] }],
  ['', { dtoFieldsForDataRead: ['address.line4'] }],
  ['', {}],
])('reads "%s" from an address', (text, field) => expect(getValueByDataReadKey(field, ADDRESS)).toBe(text));

it('distinguishes the promotion channels from the checkbox that declines them all', () => {
  const fields: FormField[] = [
    { type: 'RADIO', name: 'bySMS' },
    { type: 'RADIO', name: 'gift' },
    { type: 'CHECKBOX_SELECT_ALL', name: 'receivePromotions' },
    { type: 'CHECKBOX_SELECT_ALL', name: '' },
  ];
  expect(fields.map(isToggleChildrenField)).toEqual([true, false, false, false]);
  expect(fields.map(isToggleParentField)).toEqual([false, false, true, false]);
});

it('finds the next step, the kind of one-time code and the option lists', () => {
  const form = formOf(
    { type: 'SELECT', fieldOptionType: 'AREA' },
    { type: 'MOBILE_COUNTRY_CODE', fieldOptionType: 'MOBILE_COUNTRY_CODE' },
    { type: 'TEXT', fieldOptionType: 'OTHER' },
    { name: 'otpType', defaultValue: 'SMS' },
  );
  expect(getOptionListKeys(form)).toEqual(['AREA', 'MOBILE_COUNTRY_CODE']);
  expect([getOtpRequestInfo(form, 0), getOtpRequestInfo(form, 1)]).toEqual([{ otpType: 'SMS' }, {}]);
  expect(['first', 'second', ''].map((id) => getNextStepIndexByStepId(form.steps, id))).toEqual([0, -1, -1]);
});

it.each([
  ['true', '5123'],
  ['false', '6'],
])('with "same number" set to %s, the contact number is %s', (inputValue, expected) => {
  const form = formOf(
    { name: 'mobileNumber', inputValue: '5123' },
    { name: 'contactNumber', inputValue: '6' },
    { name: 'isSameWithRecipient', inputValue, defaultValue: 'true' },
  );
  expect(getFormValueByFieldName(alignMobileFieldsValue(form, 0), 0, 'contactNumber')).toBe(expected);
});

it('repairs markup', () => {
  expect(cleanHtml(' <divdiv>a</divdiv><div></div>')).toBe('<div>a</div>');
  expect(cleanHtml('a<div></div> ')).toBe('a<div></div>');
});
