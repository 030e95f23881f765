import type { FormDefinition } from '@/services/forms/records';

/** The shop's codes for communication methods, each with the part of a field's name that identifies it. */
const METHODS = [
  ['HLV', 'ZIZUV_INTEREST'],
  ['LMT', 'ZUVAR_INTEREST'],
  ['FNK', 'DIZOR_INTEREST'],
  ['CashleafPartner', 'EXT_INTEREST'],
  ['PreferencesInfo', 'SUPPRESS_FNK_SMS'],
] as const;

/** The selected communication methods. Undefined if the form does not ask, so that the earlier choice stays. */
export function communicationMethodsOf({ steps = [] }: FormDefinition) {
  const answers = steps
    .flatMap(({ fields = [] }) => fields)
    .flatMap(({ name = '', inputValue }) => {
      const method = METHODS.find(([part]) => name.includes(part))?.[1];
      return method ? [{ method, isWanted: inputValue === 'true' }] : [];
    });
  return answers.length ? answers.filter(({ isWanted }) => isWanted).map(({ method }) => method) : undefined;
}
