import { FormViewConstants } from '@/services/forms/FormViewConstants';
import type { FormDefinition, FormField, FormStep } from '@/services/forms/records';
import { asText, isEmpty } from './values';

const {
  FORM_VIEW_NAME_CHECKBOX_1,
  FORM_VIEW_NAME_CONTACT_MOBILE_NUMBER,
  FORM_VIEW_NAME_IS_SAME_WITH_RECIPIENT,
  FORM_VIEW_NAME_MOBILE,
  FORM_VIEW_NAME_MOBILENUMBER,
  FORM_VIEW_NAME_TOGGLES,
  FORM_VIEW_SPECIAL_TYPE_MULTILINE,
  FORM_VIEW_TYPE_CAPTCHA,
  FORM_VIEW_TYPE_CHECKBOX_SELECT_ALL,
  FORM_VIEW_TYPE_MOBILE_COUNTRY_CODE,
  FORM_VIEW_TYPE_RADIO,
  FORM_VIEW_TYPE_SELECT,
} = FormViewConstants;

type Form = FormDefinition | undefined;
type Values = Readonly<Record<string, unknown>>;

const fieldsOf = (form: Form, stepIndex: number) => form?.steps?.[stepIndex]?.fields ?? [];
const findField = (form: Form, stepIndex: number, fieldName: string) =>
  fieldsOf(form, stepIndex).find(({ name }) => name === fieldName);

export function getFormValueByFieldName(form: Form, stepIndex: number, fieldName: string) {
  const { inputValue, defaultValue } = findField(form, stepIndex, fieldName) ?? {};
  return inputValue ?? defaultValue;
}
export const getFormInputValueByFieldName = (form: Form, stepIndex: number, fieldName: string) =>
  findField(form, stepIndex, fieldName)?.inputValue;

/** Changes the form itself: one property, or several with a value for each. */
export function setFormInputValueByFieldName<T extends Form, Key extends keyof FormField>(
  form: T,
  stepIndex: number,
  fieldName: string,
  keys: Key | readonly Key[],
  values: FormField[Key] | readonly FormField[Key][],
): T {
  const step = form?.steps?.[stepIndex];
  const pairs =
    Array.isArray(keys) && Array.isArray(values) && keys.length === values.length
      ? keys.map((key: Key, i) => [key, values[i] as unknown])
      : [[keys, values]];
  const changes = Object.fromEntries(pairs) as Partial<FormField>;
  if (step?.fields)
    step.fields = step.fields.map((field) => (field.name === fieldName ? { ...field, ...changes } : field));
  return form;
}

/** Reads a path such as "address.line1". After an empty part, it continues from the top of `values`. */
export function valueAtPath(path: string, values: Values) {
  let value: unknown;
  for (const part of path.split('.')) {
    const record = isEmpty(value) ? values : (value as Values);
    value = record[part];
  }
  return value;
}

/** The field's text, read from the record that its form was opened with. */
export function getValueByDataReadKey({ dtoFieldsForDataRead: paths, specialType }: FormField, values?: Values) {
  if (!Array.isArray(paths) || !values) return '';
  const isMultiline = specialType === FORM_VIEW_SPECIAL_TYPE_MULTILINE;
  return (isMultiline ? paths : paths.slice(-1))
    .map((path, i, all) => {
      const text = asText(valueAtPath(path, values));
      return text && i < all.length - 1 ? `${text}\n` : text;
    })
    .join('');
}

/** Whether the field switches one promotion channel on or off. */
export const isToggleChildrenField = ({ type, name }: FormField) =>
  type === FORM_VIEW_TYPE_RADIO && FORM_VIEW_NAME_TOGGLES.split('|').some((toggle) => name?.includes(toggle));
/** Whether the field is the checkbox that declines all promotion channels. */
export const isToggleParentField = ({ type, name }: FormField) =>
  type === FORM_VIEW_TYPE_CHECKBOX_SELECT_ALL && Boolean(name) && FORM_VIEW_NAME_CHECKBOX_1.includes(name ?? '');

export const getNextStepIndexByStepId = (steps: readonly FormStep[] | undefined, stepId?: string) =>
  stepId ? (steps?.findIndex(({ id }) => id === stepId) ?? -1) : -1;

export const getValidationApiEndpoint = (form: Form, stepIndex: number) => form?.steps?.[stepIndex]?.submit ?? '';

/** Whether the shopper has filled in anything. A captcha doesn't count, because each image requires a new text. */
export const isFilledIn = (form: Form) =>
  Boolean(
    form?.steps?.some(({ fields }) =>
      fields?.some(({ isEdited, type }) => isEdited && type !== FORM_VIEW_TYPE_CAPTCHA),
    ),
  );

/** Which one-time code a step asks for. */
export function getOtpRequestInfo(form: Form, stepIndex: number): { otpAction?: string; otpType?: string } {
  if (!form?.steps?.[stepIndex]) return {};
  const [otpAction, otpType] = ['otpAction', 'otpType'].map((name) => findField(form, stepIndex, name)?.defaultValue);
  return { otpAction, otpType };
}

/** The types of all option lists that the form's fields choose from. */
export const getOptionListKeys = (form: Form) =>
  (form?.steps ?? [])
    .flatMap(({ fields = [] }) => fields)
    .filter(
      ({ type, fieldOptionType }) =>
        type === FORM_VIEW_TYPE_SELECT || fieldOptionType === FORM_VIEW_TYPE_MOBILE_COUNTRY_CODE,
    )
    .flatMap(({ fieldOptionType }) => fieldOptionType || []);

/** Copies the recipient's mobile number to the contact number while "same as recipient" is ticked. */
export function alignMobileFieldsValue<T extends Form>(form: T, stepIndex: number): T {
  const findLastField = (...names: readonly string[]) =>
    fieldsOf(form, stepIndex).findLast(({ name }) => name && names.includes(name));
  const mobile = findLastField(FORM_VIEW_NAME_MOBILENUMBER, FORM_VIEW_NAME_MOBILE);
  const contact = findLastField(FORM_VIEW_NAME_CONTACT_MOBILE_NUMBER);
  const sameAsRecipient = findLastField(FORM_VIEW_NAME_IS_SAME_WITH_RECIPIENT);
  if (mobile && contact && sameAsRecipient && (sameAsRecipient.inputValue ?? sameAsRecipient.defaultValue) === 'true')
    contact.inputValue = mobile.inputValue;
  return form;
}

/** Repairs the markup of the shop's own pages. */
export const cleanHtml = (html: string) =>
  html
    .replaceAll('divdiv', 'div')
    .replace(/<div><\/div>$/, '')
    .trim();
