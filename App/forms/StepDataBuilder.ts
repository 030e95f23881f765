import { stepData } from './stepData';

/** The requests of a step whose hidden fields hold what the server has put there. */
export const getStepData = stepData({
  isData: () => true,
  dataOf: ({ defaultValue }) => defaultValue,
  groupKeyOf: (key) => key,
  itemOf: ({ inputValue }) => inputValue,
  hasEmptyCodes: true,
});
