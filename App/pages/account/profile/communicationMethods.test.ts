import { expect, it } from 'vitest';
import { communicationMethodsOf } from './communicationMethods';

it.each([
  [{ receiveHLV: 'true', receiveLMT: 'true' }, ['ZIZUV_INTEREST', 'ZUVAR_INTEREST']],
  // If a name matches twice, the first meaning applies.
  [{ HLVandLMT: 'true' }, ['ZIZUV_INTEREST']],
  [{ FNK: 'false', PreferencesInfo: 'true' }, ['SUPPRESS_FNK_SMS']],
  [{ CashleafPartner: 'false' }, []],
  // A form without the question leaves the answer that the shop has.
  [{ firstName: 'true' }, undefined],
])('takes from %o what the member wants to hear of: %o', (values, expected) => {
  const fields = Object.entries(values).map(([name, inputValue]) => ({ name, inputValue }));
  expect(communicationMethodsOf({ steps: [{ fields }] })).toEqual(expected);
});
