/*
 * Checks how known shopper data, option lists and neighbouring fields shape the fields of a form.
 * The prefill cases pass through `filled`, which wraps the fields in a form with one step and runs
 * `prefillForm` on it. The later cases call `prepareFields` and `fieldRows` directly on plain
 * field objects, so no store or screen is involved.
 */
import { expect, it } from 'vitest';
import type { FormField } from '@/services/forms/records';
import type { FormDefaults } from './fields/displayValue';
import { prefillForm } from './prefillForm';
import { prepareFields, fieldRows } from './prepareFields';

const KNOWN: FormDefaults = {
  name: 'Ann',
  home: { street: 'Pier 4', flat: 'B', empty: '' },
  code: '+852',
  news: ['SMS', 'POST'],
  yes: true,
  no: false,
};
/**
 * The result is read back from the step, because `prefillForm` puts a new array there and leaves
 * the array passed in as it was.
 */
const filled = (...fields: FormField[]) => {
  const form = { steps: [{ fields }] };
  prefillForm(form, KNOWN);
  return form.steps[0]?.fields ?? [];
};
/**
 * Only the last key is read, so "wrong" would show up as a missing value if the first one were
 * used.
 */
const at = (key: string, more: FormField = {}): FormField => ({ dtoFieldsForDataRead: ['wrong', key], ...more });
/**
 * Macau comes first, so that "+852" has to be matched by the ID it contains, and taking the first
 * option would fail.
 */
const OPTIONS = [
  { id: '853', label: 'Macau' },
  { id: '852', label: 'Hong Kong' },
];

it.each<[string | undefined, string, FormField]>([
  ['Ann', 'a name', at('name')],
  ['Pier 4', 'a nested value', at('home.street')],
  ['Ann', 'a top-level value whose parent is missing', at('office.name')],
  ['Pier 4, B', 'two values at once', at('home.street+home.flat')],
  [undefined, 'two missing values', at('home.x+home.y')],
  ['typed', 'a field with typed text', at('name', { inputValue: 'typed' })],
  ['', 'a field that the shopper has cleared', at('name', { inputValue: '', isEdited: true })],
  ['true', 'a toggle that is on', at('news#SMS', { type: 'RADIO' })],
  ['false', 'a toggle that is off, whatever its default', at('news#PHONE', { type: 'RADIO', defaultValue: 'true' })],
  ['true', 'a ticked checkbox', at('yes', { type: 'CHECKBOX' })],
  ['false', 'an unticked checkbox', at('no', { type: 'CHECKBOX' })],
  ['false', 'a checkbox that is off by default', at('x', { type: 'CHECKBOX', defaultValue: 'false' })],
  ['852', 'a country by its ID', at('code', { type: 'MOBILE_COUNTRY_CODE', optionList: OPTIONS })],
  [
    'Pier 4\nB',
    'several lines',
    { specialType: 'MULTILINE', dtoFieldsForDataRead: ['home.street', 'home.empty', 'home.flat'] },
  ],
  ['own', 'a field without a data source', { inputValue: 'own' }],
])('fills in %j for %s', (expected, _, field) => expect(filled(field)[0]?.inputValue).toBe(expected));

// PHONE is not in the known `news` list, so its toggle is off and the checkbox that declines
// everything becomes "true". With SMS it becomes "false".
it.each(['SMS', 'PHONE'])('declines all promotions only if no channel is on: %s', (way) => {
  const fields = filled(at(`news#${way}`, { type: 'RADIO', name: 'bySMS' }), {
    type: 'CHECKBOX_SELECT_ALL',
    name: 'receivePromotions',
  });
  expect(fields[1]?.inputValue).toBe(String(way === 'PHONE'));
});

it('adapts fields to the ones before them, and sets the option lists of independent fields', () => {
  const fields: FormField[] = [
    { type: 'SELECT', name: 'titleCode', fieldOptionType: 'TITLE' },
    { type: 'TEXT', name: 'firstName' },
    { type: 'MOBILE_COUNTRY_CODE', name: 'mobileCountryCode', fieldOptionType: 'CODE' },
    { type: 'TEXT', name: 'mobileNumber' },
    { type: 'TEXT', name: 'otherMobile' },
    { type: 'SELECT', name: 'district', fieldOptionType: 'DISTRICT', fieldOptionParentField: 'area' },
  ];
  // The mobile number uses up the country code before it, so `otherMobile` stays a plain text
  // field.
  const arranged = prepareFields(fields, { TITLE: OPTIONS, DISTRICT: OPTIONS });
  expect(arranged.map(({ type }) => type)).toEqual([
    'SELECT',
    'SPECIAL_FIRST_NAME',
    'MOBILE_COUNTRY_CODE',
    'SPECIAL_MOBILE_PHONE',
    'TEXT',
    'SELECT',
  ]);
  // Only the title gets a list: none is passed for CODE, and the district depends on an area, so
  // its list is skipped although it is passed.
  expect(arranged.map(({ optionList }) => Boolean(optionList))).toEqual([true, false, false, false, false, false]);
  // The second time, nothing has changed, so nothing re-renders.
  expect(prepareFields(arranged, { TITLE: OPTIONS }).every((field, i) => field === arranged[i])).toBe(true);
});

it('puts flat and floor, area and district side by side, unless one is missing', () => {
  const rows = (...names: string[]) => fieldRows(names.map((name) => ({ name })));
  // Unit and floor share the row at the floor's place, index 2, which puts the street at index 1
  // above them.
  expect(rows('unit', 'street', 'floor', 'area', 'district')).toEqual([[1], [0, 2], [3, 4]]);
  expect(rows('floor', 'district')).toEqual([[0], [1]]);
});
