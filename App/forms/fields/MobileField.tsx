import type { ComponentProps } from 'react';
import { FormViewConstants as Form } from '@/services/forms/FormViewConstants';
import type { FormField } from '@/services/forms/records';
import { autofillPropsFor } from './autofill';
import { createOptionsLoader, type StepFieldsProps } from './createOptionsLoader';
import { MobileInput } from './MobileInput';
import { textValueOf } from './textOf';
import type { CheckResult } from './useFieldValidation';

interface Props extends StepFieldsProps, ComponentProps<typeof MobileInput> {
  /** The field of the number. The one before it may be its country code. */
  field: FormField;
  /** The field's index in `data`. */
  index: number;
  checkField: (value: string, field: FormField) => CheckResult;
}

/** A phone number and its country code: two fields of the form, rendered as one. */
export function MobileField({ data, field, index, onChange, checkField, inputProps, ...input }: Props) {
  const previousField = data[index - 1];
  const code = previousField?.type === Form.FORM_VIEW_TYPE_MOBILE_COUNTRY_CODE ? previousField : undefined;
  const isLogin = field.specialType === Form.FORM_VIEW_SPECIAL_TYPE_MOBILE_EMAIL_LOGIN;
  return (
    <MobileInput
      {...input}
      isMobile={field.isMobile}
      defaultMobileNo={textValueOf(field)}
      onMobileChange={(number) => onChange(number, index)}
      customMobileConstraint={(number) => checkField(number, field)}
      prefixData={code?.optionList}
      onPrefixMissing={code && createOptionsLoader(code, { data, onChange })}
      defaultPrefix={code && textValueOf(code)}
      onPrefixChange={(id) => onChange(id, index - 1)}
      customPrefixConstraint={(id) => code && checkField(id, code)}
      enableOTPBtn={code?.isEnableOTPBtn}
      isLockRightBtn={code?.isLockRightBtn}
      // A login also accepts an e-mail address here.
      inputProps={isLogin ? { ...autofillPropsFor(field), textContentType: 'username', ...inputProps } : inputProps}
    />
  );
}
