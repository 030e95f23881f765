/*
 * Checks how form values become request data and how server data becomes form values, using plain
 * records and no rendering. Two helpers keep the cases short: one builds step entries from pairs,
 * the other reduces the steps to names and values. The cases that enter or read values pass the
 * result of one call to the next, so the order of the calls within them matters.
 */
import { expect, it } from 'vitest';
import type { FormDefinition, FormField } from '@/services/forms/records';
import {
  apiValueToFormViewInputValue,
  getApiParamsFromInputValue,
  getApiValueFromDtoField,
  getLangPath,
  getRelatedFieldApiError,
  getSelectArrayData,
  insetDataToInputValue,
  mergeDeep,
  updateInputValueFromPropsDefaultValue,
} from './apiValues';
import type { StepInputValue } from './types';

const filled = (...entries: readonly [FormField, unknown][]): StepInputValue[] =>
  entries.map(([field, value]) => ({ field, value }));
/**
 * Errors and custom data are left out, and a step without values becomes an empty record.
 */
const textsIn = (values: ReturnType<typeof insetDataToInputValue>) =>
  values.map(({ stepValues }) => Object.fromEntries(stepValues?.map(({ field, value }) => [field.name, value]) ?? []));

it('merges records, concatenates lists and keeps the last value, without modifying its arguments', () => {
  // Modules run in strict mode, so a write to a frozen object throws and fails the test.
  const first = Object.freeze({ a: Object.freeze([1]), b: { x: 1 }, c: 'old', d: 'old' });
  // The list [2, [3]] is flattened by one level before it is appended. Empty text and null replace
  // 'old', because a later value counts even when it is empty.
  expect(mergeDeep(first, { a: [2, [3]], b: { y: 2 }, c: '', d: null })).toEqual({
    a: [1, 2, 3],
    b: { x: 1, y: 2 },
    c: '',
    d: null,
  });
});

// The two channel paths each build a list under the same key, and the merge joins them to three
// elements. The last row has a comma but no #, so it writes nothing.
it.each<[paths: string[], value: unknown, record: object]>([
  [['contact.email', 'email'], 'a@b.c', { contact: { email: 'a@b.c' }, email: 'a@b.c' }],
  [['channels#EMAIL,SMS', 'channels#PHONE'], 'true', { channels: ['EMAIL', 'SMS', 'PHONE'] }],
  [['wishes.channels#EMAIL'], 'false', { wishes: { channels: [] } }],
  [['consents#type,MARKETING,granted'], 'true', { consents: [{ type: 'MARKETING', granted: 'true' }] }],
  [['a,b'], 'x', {}],
])('writes to the paths %o the value %o', (paths, value, record) => {
  expect(getApiValueFromDtoField(paths, value)).toEqual(record);
});

it('sends only filled fields whose conditions are met, and joins fields that a rule combines', () => {
  const country: FormField = { name: 'country', dtoFields: ['country'] };
  const phone: FormField = { name: 'phone', dtoFields: ['phone'] };
  const child = (name: string, more: FormField): FormField => ({
    name,
    dtoFields: [name],
    dependsOnField: 'way',
    ...more,
  });
  const rule = { targetFieldName: ['country', 'phone'], dtoFieldName: ['phone'] };
  const way: FormField = { name: 'way', dtoFields: ['way'] };
  // The phone entry comes first and is sent alone as 5111. Then country leads the rule and yields
  // 852 + 5111, which overwrites it in the merge. Of the dependent fields, shop is dropped because
  // mail is not in its list, while note passes because a list of excluded values decides alone.
  expect(
    getApiParamsFromInputValue(
      filled(
        [phone, '5111'],
        [country, '852'],
        [way, 'mail'],
        [child('street', { dependsOnFieldValueIsIn: ['mail'] }), 'Quay Street'],
        [child('shop', { dependsOnFieldValueIsIn: ['shop'] }), '101'],
        [child('note', { dependsOnFieldValueIsIn: ['shop'], dependsOnFieldValueIsNotIn: ['call'] }), 'Ring twice'],
        [{ name: 'floor', dtoFields: ['floor'] }, ''],
      ),
      [rule],
      { way: 'post' },
    ),
  ).toEqual({ phone: '8525111', way: 'post', street: 'Quay Street', note: 'Ring twice' });
});

it('clears dependent fields when a field changes, unless told to keep them', () => {
  const required = [{ type: 'required', msgCode: 'MISSING' }];
  const area: FormField = { name: 'area', constraints: required };
  const district: FormField = { name: 'district', fieldOptionParentField: 'area' };
  const form = { steps: [{ fields: [area, district] }, {}] };
  let values = insetDataToInputValue(area, 'HKI', 0, [], form);
  values = insetDataToInputValue(district, 'Central', 0, values, form);
  expect(textsIn(insetDataToInputValue(area, 'KLN', 0, values, form, null, true))).toEqual([
    { area: 'KLN', district: 'Central' },
    {},
  ]);
  // Without the last argument, district is removed together with the old area, and the new entry
  // carries the code of its broken rule.
  const emptied = insetDataToInputValue(area, '', 0, values, form);
  expect([textsIn(emptied), emptied[0]?.stepValues?.[0]?.error]).toEqual([[{ area: '' }, {}], ['MISSING']]);
});

it('fills fields from a record, and from a list in any order', () => {
  const form: FormDefinition = {
    steps: [
      {
        fields: [
          { name: 'first', dtoFieldsForDataRead: ['nick,name', 'profile.nickName', 'profile.firstName'] },
          { name: 'byMail', dtoFieldsForDataRead: ['profile.channels#EMAIL'] },
          { name: 'byPhone', dtoFieldsForDataRead: ['profile.channels#PHONE'] },
          { name: 'city', dtoFieldsForDataRead: ['address.city.name'] },
        ],
      },
    ],
  };
  const record = { profile: { firstName: 'Ka Ho', nickName: '', channels: ['EMAIL'] }, address: { city: 'HK' } };
  // For first, the comma path cannot be read and the empty nickName is passed over, so firstName
  // counts. byPhone and city stay out: PHONE is not in the list, and city is text where the path
  // expects a record.
  const read = apiValueToFormViewInputValue(form, record, [{}], true);
  expect(textsIn(read)).toEqual([{ first: 'Ka Ho', byMail: 'true' }]);
  const list = [
    { fieldName: 'city', value: 'HK' },
    { fieldName: 'first', value: 'Siu Man' },
  ];
  expect(textsIn(updateInputValueFromPropsDefaultValue(read, list, form))).toEqual([
    { first: 'Siu Man', byMail: 'true', city: 'HK' },
  ]);
});

it('finds the options and the error of a field, and adds the language to a path', () => {
  const sets = [
    { fieldName: 'district', key: 'HKI', option: [{ id: 'Central', label: '' }] },
    { fieldName: 'title', key: '', option: [{ id: 'MS', label: '' }] },
  ];
  // A set with an empty key belongs to a field without a parent value. The second lookup of
  // district gives no parent value, so it gets the empty fallback.
  const options = [getSelectArrayData(sets, 'district', 'HKI'), getSelectArrayData(sets, 'title')];
  expect([...options, getSelectArrayData(sets, 'district')]).toEqual([
    ...sets,
    { fieldName: 'district', key: '', option: [] },
  ]);
  const error = { subject: 'email' };
  expect([[{}, error], error, null, {}].map((given) => getRelatedFieldApiError('email', given))).toEqual([
    error,
    error,
    null,
    null,
  ]);
  expect([getLangPath('/forms'), getLangPath('/forms?a=1', 'zh')]).toEqual(['/forms?lang=en', '/forms?a=1&lang=zh']);
});
