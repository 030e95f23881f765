import { I18n, type TextKey } from '@/i18n';
import { ValidationRules } from '@/utils/ValidationRules';

interface Values {
  pwd?: unknown;
  checkPwd?: unknown;
}
const { password, passwordCharacter, passwordUpperCase, passwordLowerCase, passwordDigit } = ValidationRules;
const CHECKLIST = [passwordCharacter, passwordUpperCase, passwordLowerCase, passwordDigit];

/** The rules for the passwords that iPhones suggest. Without them, these contain hyphens, which the shop refuses. */
export const SUGGESTED_PASSWORD = 'minlength: 8; maxlength: 20; required: lower; required: upper; required: digit;';

/** The rules that the new password still breaks, by the names that the form's checklist uses. */
export function validatorPwd(_value: unknown, { pwd }: Values) {
  const text = pwd ?? '';
  if (typeof text !== 'string') return [];
  return CHECKLIST.filter(({ reg }) => !reg.test(text)).map(({ msg }) => ({ dependName: 'pwd', message: msg }));
}

export function validatorConfirmPwd(_value: unknown, { pwd, checkPwd }: Values) {
  const passwordError = (key: TextKey) => ({ dependName: 'checkPwd', message: I18n.t(key) });
  if (typeof checkPwd !== 'string' || !password.reg.test(checkPwd)) return passwordError('input.WrongConfirmPwdFormat');
  return pwd && pwd !== checkPwd ? passwordError('input.sameWithPwd') : undefined;
}
