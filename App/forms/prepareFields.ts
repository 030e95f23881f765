import { FormViewConstants } from '@/services/forms/FormViewConstants';
import type { FieldOption, FormField } from '@/services/forms/records';
import type { OptionsList } from '@/store/forms/slice';
import { updatedField } from './prefillForm';

const {
  FORM_VIEW_NAME_AREA,
  FORM_VIEW_NAME_DISTRICT,
  FORM_VIEW_NAME_FIRST_NAME,
  FORM_VIEW_NAME_FLOOR,
  FORM_VIEW_NAME_MOBILE,
  FORM_VIEW_NAME_TITLE_CODE,
  FORM_VIEW_NAME_UNIT,
  FORM_VIEW_SPECIAL_TYPE_MOBILE_EMAIL_LOGIN,
  FORM_VIEW_TYPE_HIDDEN,
  FORM_VIEW_TYPE_MOBILE_COUNTRY_CODE,
  FORM_VIEW_TYPE_MOBILE_WITH_COUNTRY_CODE,
  FORM_VIEW_TYPE_SELECT,
  FORM_VIEW_TYPE_SPECIAL_FIRST_NAME,
  FORM_VIEW_TYPE_SPECIAL_MOBILE_PHONE,
  FORM_VIEW_TYPE_TEXT,
} = FormViewConstants;

export const isChoiceField = ({ type }: FormField) =>
  type === FORM_VIEW_TYPE_SELECT || type === FORM_VIEW_TYPE_MOBILE_COUNTRY_CODE;

/** A country code that is switched off is not combined with the mobile number after it. */
function isSwitchedOff(
  { dependsOnField, dependsOnFieldValueIsNotIn: hiddenValues }: FormField,
  fields: readonly FormField[],
) {
  const value = fields.find(({ name }) => name === dependsOnField)?.defaultValue;
  return value !== undefined && Boolean(hiddenValues?.includes(value));
}

/** Selects the first option until the shopper chooses another, if the form says so. */
const firstOf = ({ autoSelectFirstOption, isEdited }: FormField, [first]: readonly FieldOption[]) =>
  autoSelectFirstOption && !isEdited && first?.id ? { defaultValue: first.id } : {};

/** Adapts each field to its neighbours in the step, and sets its options. */
export function prepareFields(fields: readonly FormField[], lists: OptionsList = {}): FormField[] {
  let followsTitle = false;
  let followsCountry = false;
  return fields.map((field) => {
    const { name = '', type, specialType, fieldOptionType } = field;
    // Dependent lists are set when they load, because the store may hold the options of another parent value.
    const optionList = fieldOptionType && !field.fieldOptionParentField ? lists[fieldOptionType] : undefined;
    const preparedField = optionList ? updatedField(field, { optionList, ...firstOf(field, optionList) }) : field;

    if (type === FORM_VIEW_TYPE_SELECT && name === FORM_VIEW_NAME_TITLE_CODE) followsTitle = true;
    if (type === FORM_VIEW_TYPE_MOBILE_COUNTRY_CODE) {
      followsCountry = !isSwitchedOff(field, fields);
      return preparedField;
    }
    if (specialType === FORM_VIEW_SPECIAL_TYPE_MOBILE_EMAIL_LOGIN)
      return updatedField(preparedField, { type: FORM_VIEW_TYPE_SPECIAL_MOBILE_PHONE });
    if (type === FORM_VIEW_TYPE_TEXT && name === FORM_VIEW_NAME_FIRST_NAME && followsTitle) {
      followsTitle = false;
      return updatedField(preparedField, { type: FORM_VIEW_TYPE_SPECIAL_FIRST_NAME });
    }
    if (type === FORM_VIEW_TYPE_MOBILE_WITH_COUNTRY_CODE) return updatedField(preparedField, { isMobile: true });
    if (followsCountry && type !== FORM_VIEW_TYPE_HIDDEN && name.includes(FORM_VIEW_NAME_MOBILE)) {
      followsCountry = false;
      return updatedField(preparedField, { type: FORM_VIEW_TYPE_SPECIAL_MOBILE_PHONE, isMobile: true });
    }
    return preparedField;
  });
}

const PAIRS = [
  [FORM_VIEW_NAME_UNIT, FORM_VIEW_NAME_FLOOR],
  [FORM_VIEW_NAME_AREA, FORM_VIEW_NAME_DISTRICT],
];

/** The indexes of the fields in each row. A pair is placed where its second field is. */
export function fieldRows(fields: readonly FormField[]): number[][] {
  const pairs = PAIRS.map((names) => names.map((fieldName) => fields.findIndex(({ name }) => name === fieldName)));
  return fields.flatMap((_, index) => {
    const fieldPair = pairs.find((places) => places.includes(index) && !places.includes(-1));
    if (!fieldPair) return [[index]];
    return fieldPair[1] === index ? [fieldPair] : [];
  });
}
