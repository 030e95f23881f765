import type { FormDefinition } from '@/services/forms/records';

/** What the shop calls each offer to be told of something, by a part of the name that its field has. */
const METHODS = [
  ['HLV', 'ZIZUV_INTEREST'],
  ['LMT', 'ZUVAR_INTEREST'],
  ['FNK', 'DIZOR_INTEREST'],
  ['CashleafPartner', 'EXT_INTEREST'],
  ['PreferencesInfo', 'SUPPRESS_FNK_SMS'],
] as const;

/** What the member wants to be told of; nothing when the form does not ask, so that an earlier answer stays. */
export function communicationMethodsOf({ steps = [] }: FormDefinition) {
  const answers = steps
    .flatMap(({ fields = [] }) => fields)
    .flatMap(({ name = '', inputValue }) => {
      const method = METHODS.find(([part]) => name.includes(part))?.[1];
      return method ? [{ method, isWanted: inputValue === 'true' }] : [];
    });
  return answers.length ? answers.filter(({ isWanted }) => isWanted).map(({ method }) => method) : undefined;
}
