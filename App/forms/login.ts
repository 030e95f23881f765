/*
 * Switches the login field between phone and e-mail on every change of its text, and returns a
 * field of another special type as the same object.
 */
import { I18n } from '@/i18n';
import { FormViewConstants } from '@/services/forms/FormViewConstants';
import type { FieldConstraint, FormField } from '@/services/forms/records';

const EMAIL = 'cashleaf.login.email.placeholder';
const USER = 'cashleaf.login.username.placeholder';
/**
 * This code also marks the rule in a field's constraints, so that it can be found and removed
 * again.
 */
const INVALID_EMAIL = 'INVALID_EMAIL';

const emailRule = (): FieldConstraint => ({
  type: FormViewConstants.CONSTRAINT_TYPE_PATTERN,
  msgCode: INVALID_EMAIL,
  errorMessage: I18n.t('input.inputValidEmail'),
  parameters: { regex: '^[a-zA-Z0-9._%+-]{1,60}@[a-zA-Z0-9.+-]+.([a-zA-Z]{2,})$', flags: ['CASE_INSENSITIVE'] },
});

/** Adapts the login field to the typed text: a phone number, or an e-mail address, which is also validated. */
export function adaptLoginField(field: FormField, value: string): FormField {
  if (field.specialType !== FormViewConstants.FORM_VIEW_SPECIAL_TYPE_MOBILE_EMAIL_LOGIN) return field;
  const { placeholder, constraints = [] } = field;
  // Empty text does not match, so an empty field carries the e-mail rule too. A placeholder other
  // than the e-mail one is kept here.
  if (/^\d+$/.test(value))
    return {
      ...field,
      isMobile: true,
      placeholder: placeholder === EMAIL ? USER : placeholder,
      constraints: constraints.filter(({ msgCode }) => msgCode !== INVALID_EMAIL),
    };
  // Without this check, each typed letter would add the rule once more.
  const isKnown = constraints.some(({ msgCode }) => msgCode === INVALID_EMAIL);
  return {
    ...field,
    isMobile: false,
    placeholder: /^(-\d+)?$/.test(value) ? USER : EMAIL,
    constraints: isKnown ? constraints : [...constraints, emailRule()],
  };
}
