import { createStepDataGetter } from './createStepDataGetter';
import { shouldSendField } from './values';

/** The requests of a step whose hidden fields keep the server's values. */
export const getStepData = createStepDataGetter({
  isSent: shouldSendField,
  isData: () => true,
  dataOf: ({ defaultValue }) => defaultValue,
  groupKeyOf: (key) => key,
  itemOf: ({ inputValue }) => inputValue,
  hasEmptyCodes: true,
});
