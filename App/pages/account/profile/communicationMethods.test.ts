import { expect, it } from 'vitest';
import { communicationMethodsOf } from './communicationMethods';

it.each([
  [{ receiveHLV: 'true', receiveLMT: 'true' }, ['ZIZUV_INTEREST', 'ZUVAR_INTEREST']],
  // If a name matches two methods, the first one applies.
  [{ HLVandLMT: 'true' }, ['ZIZUV_INTEREST']],
  [{ FNK: 'false', PreferencesInfo: 'true' }, ['SUPPRESS_FNK_SMS']],
  [{ CashleafPartner: 'false' }, []],
  // If the form does not ask, the earlier choice stays.
  [{ firstName: 'true' }, undefined],
])('converts the answers %o to %o', (values, expected) => {
  const fields = Object.entries(values).map(([name, inputValue]) => ({ name, inputValue }));
  expect(communicationMethodsOf({ steps: [{ fields }] })).toEqual(expected);
});
