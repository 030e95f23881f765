import { FormViewConstants } from '@/services/forms/FormViewConstants';
import type { FormDefinition, FormField } from '@/services/forms/records';
import { isUntouched, createStepDataGetter } from './createStepDataGetter';
import { parseCaptcha, merge, mergeByIndex, objectFromPath } from './submitKeys';
import { _shouldShowField, fieldValue, shouldSendField } from './values';

const {
  FORM_VIEW_NAME_ISO_CODE,
  FORM_VIEW_SPECIAL_TYPE_MOBILE_EMAIL_LOGIN,
  FORM_VIEW_TYPE_CAPTCHA,
  FORM_VIEW_TYPE_HIDDEN,
  FORM_VIEW_TYPE_SPECIAL_MOBILE_PHONE,
} = FormViewConstants;

function plainValueOf(field: FormField): unknown {
  const { name, type } = field;
  if (name === 'preferencesInformation') return { language: { isocode: '' } };
  const captcha = name === 'captcha' || type === FORM_VIEW_TYPE_CAPTCHA ? parseCaptcha(field.inputValue) : undefined;
  if (captcha) return captcha;
  const value = fieldValue(field);
  return type === FORM_VIEW_TYPE_HIDDEN && name === FORM_VIEW_NAME_ISO_CODE ? (value ?? '') : value;
}

/** The field's value. A mobile number as login gets its country code, which is in the field before it. */
function loginOf(field: FormField, previousField?: FormField) {
  const value = plainValueOf(field);
  const isLogin =
    field.specialType === FORM_VIEW_SPECIAL_TYPE_MOBILE_EMAIL_LOGIN &&
    field.type === FORM_VIEW_TYPE_SPECIAL_MOBILE_PHONE;
  return previousField && isLogin && /^\d{6,}$/.test(String(value))
    ? `+${String(plainValueOf(previousField))}-${String(value)}`
    : value;
}

function plainBodyOf(fields: readonly FormField[]) {
  let body = {};
  for (const [index, field] of fields.entries()) {
    if (!shouldSendField(field, fields)) continue;
    const value = loginOf(field, fields[index - 1]);
    if (value === undefined) continue;
    const keys = (field.dtoFields ?? []).filter((key) => !isUntouched(field, key, value));
    for (const key of keys) body = merge(body, objectFromPath(key, value));
  }
  return body;
}

/** The request body of one step, with each value at the paths in its field's `dtoFields`. */
export const getRequestBodyByStepIdx = (form: FormDefinition | undefined, stepIndex: number) =>
  plainBodyOf(form?.steps?.[stepIndex]?.fields ?? []);

/** Like `getRequestBodyByStepIdx`, but for the whole form; later steps take precedence. */
export const getAllStepsRequestBody = (form?: FormDefinition) =>
  (form?.steps ?? []).map(({ fields }) => plainBodyOf(fields ?? [])).reduce(mergeByIndex, {});

/** Whether a field of type HIDDEN belongs to another answer than the one that was given. */
const isForOtherAnswer = (field: FormField, fields: readonly FormField[]) =>
  fields.some(({ name }) => name === field.dependsOnField) && !_shouldShowField({ fields, field });

/** The requests of a step whose fields may depend on each other. */
export const getStepData = createStepDataGetter({
  isSent: (field, fields) =>
    field.type === FORM_VIEW_TYPE_HIDDEN ? !isForOtherAnswer(field, fields) : shouldSendField(field, fields),
  isData: ({ dependsOnField, dependsOnFieldValueIsIn }) => !dependsOnField && !dependsOnFieldValueIsIn?.length,
  dataOf: fieldValue,
  groupKeyOf: (key) => (key.includes('[].##values#') ? key.replace('[].##values#', '').replace('##', '') : key),
  itemOf: ({ inputValue, defaultValue }) => inputValue ?? defaultValue,
  hasEmptyCodes: false,
});
