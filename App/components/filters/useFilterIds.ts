import { useIsExpress } from '@/components/theme/useIsExpress';
import { TestIds } from '@/utils/testIds';

const usual = {
  beside: TestIds.touchableNativeFeedback,
  reset: TestIds.btnFilterReset,
  apply: TestIds.btnCancelReset,
  value: TestIds.btnFilterOption,
};
const express = {
  beside: TestIds.deliveryExpressModeButtonPLPFilterClose,
  reset: TestIds.deliveryExpressModeButtonPLPFilterReset,
  apply: TestIds.deliveryExpressModeButtonPLPFilterApply,
  value: TestIds.deliveryExpressModeButtonPLPFilterOptionCheckbox,
};

/** Tests know the pane's parts by other names in each shop. */
export const useFilterIds = () => (useIsExpress() ? express : usual);
