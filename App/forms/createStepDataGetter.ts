import { FormViewConstants } from '@/services/forms/FormViewConstants';
import type { FormDefinition, FormField, StepRequest } from '@/services/forms/records';
import { addParamsHelper, type Body, merge, objectFromPath } from './submitKeys';
import { isEmpty, fieldValue } from './values';

const {
  FORM_VIEW_NAME_NORECEIVEPROMOTIONS,
  FORM_VIEW_NAME_OVERSEA_MOBILE_NUMBER_COUNTRY_CODE,
  FORM_VIEW_TYPE_HIDDEN,
  FORM_VIEW_TYPE_SELECT,
} = FormViewConstants;

/**
 * Whether the field was empty and still is. Nested fields don't count, because the server has always received their
 * empty strings.
 */
export const isUntouched = ({ isEdited }: FormField, key: string, value: unknown) =>
  !isEdited && value === '' && !key.includes('.');

/** The id of the selected option. The field may hold its label instead. */
function chosenOf(field: FormField) {
  const value = fieldValue(field);
  return field.optionList?.find(({ id, label }) => id && label && label === value)?.id ?? value;
}

/** The differences between the two `getStepData` functions. */
interface Rules {
  isSent: (field: FormField, fields: readonly FormField[]) => boolean;
  /** Whether a hidden field is sent with the value from `dataOf`, instead of like a visible field. */
  isData: (field: FormField) => boolean;
  dataOf: (field: FormField) => unknown;
  /** The key of a list and one of its items, as "list#item". */
  groupKeyOf: (key: string) => string;
  /** The value that decides whether the item is in the list. */
  itemOf: (field: FormField) => unknown;
  hasEmptyCodes: boolean;
}

function bodyOf(fields: readonly FormField[], rules: Rules) {
  const parts: Body[] = [];
  const groups = new Map<string, string[]>();

  const addField = (field: FormField, key: string) => {
    const { name, type, inputValue, defaultValue } = field;
    const addValue = (value: unknown) => {
      if (!isUntouched(field, key, value)) parts.push(addParamsHelper(key, value, rules.hasEmptyCodes));
    };
    const isHidden = type === FORM_VIEW_TYPE_HIDDEN && name !== FORM_VIEW_NAME_OVERSEA_MOBILE_NUMBER_COUNTRY_CODE;
    if (isHidden && rules.isData(field)) addValue(rules.dataOf(field));
    else if (type === FORM_VIEW_TYPE_SELECT && field.optionList?.length) addValue(chosenOf(field));
    else if (key.includes('#') && !key.includes(',')) {
      const [group = '', item = ''] = rules.groupKeyOf(key).split('#');
      const value = rules.itemOf(field);
      const isOn = !isEmpty(value) && value !== 'false';
      groups.set(group, [...(groups.get(group) ?? []), ...(isOn ? [item] : [])]);
    } else if (name !== FORM_VIEW_NAME_NORECEIVEPROMOTIONS) addValue(inputValue ?? defaultValue);
    // The server expects an empty string when promotions are declined.
    else if (inputValue === 'true') parts.push(addParamsHelper(key, '', rules.hasEmptyCodes));
    else if (inputValue !== 'false') addValue('');
  };

  for (const field of fields)
    if (rules.isSent(field, fields)) for (const key of field.dtoFields ?? []) addField(field, key);
  return [...parts, ...[...groups].map(([group, items]) => objectFromPath(group, items))].reduce(merge, {});
}

/**
 * Returns the request of a step and, after the last step, also that of the whole form, in which earlier steps take
 * precedence.
 */
export const createStepDataGetter =
  (rules: Rules) =>
  (form: FormDefinition, stepIndex: number, leftOut?: number): Partial<StepRequest>[] => {
    const { steps = [], submit, requestMethod } = form;
    const bodies = steps.map(({ fields }, i) => (i === leftOut ? {} : bodyOf(fields ?? [], rules)));
    const params = bodies[stepIndex];
    if (!params) return [{}];
    const request = { api: steps[stepIndex]?.submit, params };
    if (stepIndex < steps.length - 1) return [request];
    return [request, { params: bodies.toReversed().reduce(merge, {}), api: submit, requestMethod }];
  };
