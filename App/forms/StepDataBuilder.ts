import { createStepDataGetter } from './createStepDataGetter';

/** The requests of a step whose hidden fields keep the server's values. */
export const getStepData = createStepDataGetter({
  isData: () => true,
  dataOf: ({ defaultValue }) => defaultValue,
  groupKeyOf: (key) => key,
  itemOf: ({ inputValue }) => inputValue,
  hasEmptyCodes: true,
});
