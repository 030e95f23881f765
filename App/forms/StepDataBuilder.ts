import { stepData } from './stepData';

/** The requests of a step whose hidden fields keep the server's values. */
export const getStepData = stepData({
  isData: () => true,
  dataOf: ({ defaultValue }) => defaultValue,
  groupKeyOf: (key) => key,
  itemOf: ({ inputValue }) => inputValue,
  hasEmptyCodes: true,
});
