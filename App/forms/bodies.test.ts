import { expect, it } from 'vitest';
import type { FormField } from '@/services/forms/records';
import { getAllStepsRequestBody, getRequestBodyByStepIdx, getStepData } from './FormViewHelpers';
import { getStepData as getPlainStepData } from './StepDataBuilder';

const text = (key: string, inputValue?: string, more: FormField = {}): FormField => ({
  type: 'TEXT',
  dtoFields: [key],
  inputValue,
  ...more,
});
const first = (fields: FormField[]) => ({ steps: [{ fields }, {}] });

/** The step's request body from each of the three functions. In the table, an omitted body equals the one before it. */
const sent = (fields: FormField[]) => [
  getRequestBodyByStepIdx(first(fields), 0),
  getStepData(first(fields), 0)[0]?.params,
  getPlainStepData(first(fields), 0)[0]?.params,
];

const COUNTRY: FormField = { name: 'code', inputValue: '852' };
const LOGIN: FormField = { specialType: 'MOBILE_EMAIL_LOGIN', type: 'SPECIAL_MOBILE_PHONE' };
const HOUSES = [{ id: 'HK', label: 'Hong Kong' }];
const CODE = 'invitationCodes#0,FRIEND,code';

it.each<[string, FormField[], ...object[]]>([
  [
    'two lines of an address',
    [text('address.line1', 'A'), text('address.line2', 'B')],
    { address: { line1: 'A', line2: 'B' } },
  ],
  ['a cleared text', [text('name', '', { isEdited: true, defaultValue: 'old' })], { name: '' }],
  ['nothing when nothing was typed', [text('name', ''), text('city')], {}, {}, {}],
  ['an unchanged default value', [text('name', undefined, { defaultValue: 'old' })], { name: 'old' }],
  [
    'no hidden field',
    [
      text('a', 'N', { name: 'on' }),
      text('b', 'x', { dependsOnField: 'on', dependsOnFieldValueIsIn: ['Y'] }),
      text('c', 'x', { dependsOnField: 'gone', dependsOnFieldValueIsIn: ['Y'] }),
    ],
    { a: 'N' },
  ],
  [
    'a dependent field that applies, once',
    [text('a', 'Y', { name: 'on' }), text('b', 'x', { dependsOnField: 'on', dependsOnFieldValueIsIn: ['Y'] })],
    { a: 'Y', b: 'x' },
  ],
  [
    'a captcha as token and passphrase',
    [text('captcha', 'token|abc', { name: 'captcha' })],
    { captcha: { token: 'token', passphrase: 'abc' } },
  ],
  [
    'an option by its ID',
    [text('area', 'Hong Kong', { type: 'SELECT', optionList: HOUSES })],
    { area: 'Hong Kong' },
    { area: 'HK' },
  ],
  ['an unknown option as it is', [text('area', 'KLN', { type: 'SELECT', optionList: HOUSES })], { area: 'KLN' }],
  [
    'the list entries that are switched on',
    [text('p.by#SMS', 'true'), text('p.by#POST', 'false')],
    { p: { 'by#SMS': 'true', 'by#POST': 'false' } },
    { p: { by: ['SMS'] } },
  ],
  ['an empty list when no entry is switched on', [text('by#SMS', 'false')], { 'by#SMS': 'false' }, { by: [] }],
  [
    'a list that is given in the key',
    [text('a.communicationMethods#SMS,POST', 'true')],
    { a: { 'communicationMethods#SMS,POST': 'true' } },
    { a: { communicationMethods: ['SMS', 'POST'] } },
  ],
  [
    'an invitation code with its type',
    [text(CODE, 'X1')],
    { [CODE]: 'X1' },
    { invitationCodes: [{ type: 'FRIEND', code: 'X1' }] },
  ],
  [
    'a cleared invitation code',
    [text(CODE, '', { isEdited: true })],
    { [CODE]: '' },
    { invitationCodes: [] },
    { invitationCodes: [{ type: 'FRIEND', code: '' }] },
  ],
  [
    'an empty date of birth',
    [text('me.dateOfBirth', ''), text('dateOfBirth', '', { isEdited: true })],
    { dateOfBirth: '' },
    { me: { dateOfBirth: null }, dateOfBirth: '' },
  ],
  ['an opt-out of promotions', [text('no', 'true', { name: 'noReceivePromotions' })], { no: 'true' }, { no: '' }],
  ['no opt-out', [text('no', 'false', { name: 'noReceivePromotions' })], { no: 'false' }, {}],
  [
    'a field of type HIDDEN',
    [text('a', 'new', { type: 'HIDDEN', defaultValue: 'old' })],
    { a: 'new' },
    { a: 'new' },
    { a: 'old' },
  ],
  [
    'the field of type HIDDEN that belongs to the answer',
    [
      text('a', 'N', { name: 'on' }),
      text('b', undefined, {
        type: 'HIDDEN',
        defaultValue: 'no',
        dependsOnField: 'on',
        dependsOnFieldValueIsIn: ['N'],
      }),
      text('b', undefined, {
        type: 'HIDDEN',
        defaultValue: 'yes',
        dependsOnField: 'on',
        dependsOnFieldValueIsIn: ['Y'],
      }),
    ],
    { a: 'N', b: 'yes' },
    { a: 'N', b: 'no' },
    { a: 'N', b: 'yes' },
  ],
  [
    'a login with a mobile number',
    [COUNTRY, text('uid', '51234567', LOGIN)],
    { uid: '+852-51234567' },
    { uid: '51234567' },
  ],
  ['a login with an e-mail address', [COUNTRY, text('uid', 'a@b.hk', LOGIN)], { uid: 'a@b.hk' }],
])('sends %s', (_, fields, plain, dependent = plain, simple = dependent) =>
  expect(sent(fields)).toEqual([plain, dependent, simple]),
);

it('accepts the long notation for a list item', () =>
  expect(getStepData(first([text('by[].##values##SMS', 'true')]), 0)[0]?.params).toEqual({ by: ['SMS'] }));

it('sends the whole form after its last step', () => {
  const form = {
    submit: 'all',
    requestMethod: 'PATCH',
    steps: [
      { submit: 'one', fields: [text('a.x', '1'), text('a.y', '1')] },
      { submit: 'two', fields: [text('a.x', '2')] },
    ],
  };
  expect(getStepData(form, 0)).toEqual([{ api: 'one', params: { a: { x: '1', y: '1' } } }]);
  const last = [
    { api: 'two', params: { a: { x: '2' } } },
    { api: 'all', requestMethod: 'PATCH', params: { a: { x: '1', y: '1' } } },
  ];
  expect([getStepData(form, 1), getPlainStepData(form, 1)]).toEqual([last, last]);
  expect(getStepData(form, 1, 0)[1]?.params).toEqual({ a: { x: '2' } });
  expect(getAllStepsRequestBody(form)).toEqual({ a: { x: '2', y: '1' } });
  expect([getStepData(form, 2), getRequestBodyByStepIdx(form, 2)]).toEqual([[{}], {}]);
});

it('merges the lists of two steps item by item', () => {
  const step = (inputValue: object) => ({ fields: [{ dtoFields: ['codes'], inputValue }] });
  const steps = [step([{ type: 'FRIEND', code: 'A' }, 'last']), step([{ code: 'B' }])];
  expect(getAllStepsRequestBody({ steps })).toEqual({ codes: [{ type: 'FRIEND', code: 'B' }, 'last'] });
});
