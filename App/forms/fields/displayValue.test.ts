import { expect, it } from 'vitest';
import type { FormField } from '@/services/forms/records';
import { _getDisplayValueForSpecialCases } from './displayValue';

const known = {
  before: { name: 'mobileCountryCode', type: 'HIDDEN', defaultValue: '+852' },
  defaults: { titleCode: 'ms', language: 'zh' },
  languages: [
    { id: 'en', label: 'English' },
    { id: 'zh', label: 'Chinese' },
  ],
};
it.each<[string, FormField]>([
  ['+852 9123 4567', { name: 'mobileNumber', defaultValue: '91234567' }],
  ['+852912 3456', { name: 'mobileNumber', defaultValue: '9123456' }],
  ['9123456', { name: 'mobileNumber', defaultValue: '91234567', inputValue: '9123456', isEdited: true }],
  ['Chinese', { name: 'isoCode', specialType: 'ISOCODE_LANG', dtoFieldsForDataRead: ['language'] }],
  ['05/2001', { name: 'dateOfBirth', type: 'TEXT', defaultValue: '2001-05-01' }],
  ['', { name: 'dateOfBirth', type: 'TEXT', defaultValue: 'unknown' }],
  ['ms', { name: 'titleCode' }],
  ['Elm Lane', { name: 'street', defaultValue: 'Elm Lane' }],
])('shows %j', (shown, field) => {
  expect(_getDisplayValueForSpecialCases(field, known)).toBe(shown);
});
