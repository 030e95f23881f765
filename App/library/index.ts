export { isNull, isNullArray, isNullBool, isNullString } from '@/utils/NullCheckUtils';
export * from './productList/enums';
export {
  checkIsQueryAndSort,
  encodeQueryParams,
  getAddOnApiParam,
  getQueryDataFromQuery,
  getQuerySortFromQuery,
  getRangeByQueryItem,
  parseFinalURLToParams,
  replaceSortStrings,
} from './productList/query';
export {
  addCustomComponentHelper,
  addEmptyItem,
  addItemToList,
  fillEmptySpaceItem,
  getColumn,
  getItemSpaceProps,
  passInitCallback,
} from './productList/rows';
export { getDefaultSliderValue, getSliderDataByCode, getSliderValue, nullSliderValue } from './productList/slider';
export { ProductList, type ProductListHandle } from './productList/ProductList';
export type * from './productList/types';
export { useFilterPopupController } from './productList/useFilterPopupController';
export { useFilterSortTopBarController, useSortPopupController } from './productList/useFilterSortTopBarController';
export { useProductController } from './productList/useProductController';
export { useProductListController } from './productList/useProductListController';
export {
  checkConstraint,
  checkConstraints,
  CONSTRAINT_TYPE_DYNAMIC,
  CONSTRAINT_TYPE_EQUALSTO,
  CONSTRAINT_TYPE_LENGTH,
  CONSTRAINT_TYPE_PATTERN,
  CONSTRAINT_TYPE_REQUIRED,
  findInputValue,
  letter,
  mark,
  number,
  punctuation,
  separator,
} from './stepForm/constraints';
export * from './stepForm/apiValues';
export { FormView, type FormViewHandle } from './stepForm/FormView';
export { FormType, SubmitType, type FormViewItem, type FormViewProps, type StepSubmitOptions } from './stepForm/props';
export * from './stepForm/fieldTypes';
export type * from './stepForm/types';
export { Button } from './widgets/Button';
export { Dialog } from './widgets/Dialog';
export { Pressable, RootView, Text, TextInput } from './widgets/primitives';
export { PullUpMenu } from './widgets/PullUpMenu';
export { RadioMenu } from './widgets/RadioMenu';
export { SelectInput } from './widgets/SelectInput';
export { SelectTextsInput } from './widgets/SelectTextsInput';
export { Stack } from './widgets/Stack';
export { Tab } from './widgets/Tab';
export { Tag } from './widgets/Tag';
export { TextsInput } from './widgets/TextsInput';
export { Toast } from './widgets/Toast';
