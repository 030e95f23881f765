import { I18n } from '@/i18n';
import { normalizeContact } from '@/utils/text';
import { ValidationRules } from '@/utils/ValidationRules';

const { chinaPhone, email, hkPhone, macaoPhone, phone } = ValidationRules;

/** Checks a field that takes a phone number or, while no prefix is chosen, an e-mail address. */
export const multifunctionInputVerify =
  ({ phoneMessage, emailMessage }: { phoneMessage: string; emailMessage: string }) =>
  ({ inputValue = '', phonePrefixValue }: { inputValue?: string; phonePrefixValue?: string }) => {
    const [rule, message] = phonePrefixValue ? [phone, phoneMessage] : [email, emailMessage];
    return rule.pattern.test(inputValue) ? undefined : message;
  };

const BY_PREFIX: Record<string, typeof phone | undefined> = { '+852': hkPhone, '+86': chinaPhone };

/** The error for a mobile number, or false. */
export function phoneValidator(value: string | null | undefined, prefix?: string) {
  const rule = BY_PREFIX[prefix ?? ''] ?? macaoPhone;
  if (!value) return I18n.t(rule.message);
  return rule.pattern.test(value) ? false : I18n.t('input.invalidMobileFormat');
}

/** Like `phoneValidator`, for a form's field, which may pass the input's event or an empty object. */
export function phoneValidatorWrapper(value: string | object | null | undefined, prefix?: string) {
  const isEvent = typeof value === 'object' && value && 'nativeEvent' in value;
  return isEvent ? false : phoneValidator(typeof value === 'string' ? value : '', prefix);
}

/** Longer numbers include their country code. Those from mainland China may not, but they never start with 86. */
const MAX_LOCAL_LENGTH = 10;

/**
 * The digits of a number as people type it: "5123 4567", or "+852 5123 4567" where the field knows its country. An
 * e-mail address is kept, because logins accept one too. Without a field for the country code, the number keeps its own.
 */
export function stripCountryCode(typed: string, prefix?: string) {
  const text = normalizeContact(typed);
  if (/[^\d()+-]/.test(text)) return text;
  if (prefix === undefined) return text.replaceAll(/(?!^\+)\D/g, '');
  const [digits, code] = [text, prefix].map((one) => one.replaceAll(/\D/g, '')) as [string, string];
  const isWhole = digits.length > MAX_LOCAL_LENGTH && digits.startsWith(code);
  const hasCode = isWhole || (text.startsWith('+') && (digits.startsWith(code) || code.startsWith(digits)));
  return hasCode ? digits.slice(code.length) : digits;
}

type FieldError = (error: { name: string; message: string | false }) => void;

/** Validates a form's number again whenever its prefix changes. */
export const PrefixChangeValidatePhone =
  (
    name: string,
    getFieldValue: (name: string) => Record<string, string>,
    addError: FieldError,
    deleteError: FieldError,
  ) =>
  (prefix: string) => {
    const message = phoneValidator(getFieldValue(name)[name], prefix);
    if (message) addError({ name, message });
    else deleteError({ name, message });
  };

const HONG_KONG = '852';

/** Formats a number for display: "5123 4567", or with the country code if it is not from Hong Kong. */
export function formatPhoneNumber(number: string | number = '', country: string | number = HONG_KONG) {
  const spaced = String(number).replace(/^(\d{4})(\d{4})$/, '$1 $2');
  const code = String(country).replace('+', '');
  return spaced && code && code !== HONG_KONG ? `+${code} ${spaced}` : spaced;
}
