import { Platform, type TextInputProps } from 'react-native';
import { details } from '@/platform/device/details';
import { FormViewConstants as Form } from '@/services/forms/FormViewConstants';
import type { FormField } from '@/services/forms/records';
import { SUGGESTED_PASSWORD } from '@/utils/account/passwords';

type Help = Pick<
  TextInputProps,
  'inputMode' | 'autoComplete' | 'autoCapitalize' | 'autoCorrect' | 'caretHidden' | 'passwordRules'
>;

const withoutCorrection = { autoCapitalize: 'none', autoCorrect: false } as const;
const email: Help = { ...withoutCorrection, inputMode: 'email', autoComplete: 'email' };

/** For Android, React Native would translate the lines of an address into the region and the city. */
const isAndroid = Platform.OS === 'android';

const HELP: Partial<Record<string, Help>> = {
  [Form.FORM_VIEW_NAME_EMAIL]: email,
  [Form.FORM_VIEW_NAME_INPUT_EMAIL]: email,
  [Form.FORM_VIEW_NAME_EXISTING_EMAIL]: email,
  [Form.FORM_VIEW_NAME_FIRST_NAME]: { autoComplete: 'given-name', autoCapitalize: 'words', autoCorrect: false },
  [Form.FORM_VIEW_NAME_LAST_NAME]: { autoComplete: 'family-name', autoCapitalize: 'words', autoCorrect: false },
  [Form.FORM_VIEW_NAME_STREET]: { autoComplete: 'street-address' },
  [Form.FORM_VIEW_NAME_ADDRESS_LINE_1]: { autoComplete: isAndroid ? 'street-address' : 'address-line1' },
  [Form.FORM_VIEW_NAME_ADDRESS_LINE_2]: { autoComplete: isAndroid ? 'postal-address-extended' : 'address-line2' },
  [Form.FORM_VIEW_NAME_MOBILE]: { inputMode: 'tel', autoComplete: 'tel' },
  [Form.FORM_VIEW_NAME_MOBILENUMBER]: { inputMode: 'tel', autoComplete: 'tel' },
  [Form.FORM_VIEW_NAME_CONTACT_MOBILE_NUMBER]: { inputMode: 'tel', autoComplete: 'tel' },
  [Form.FORM_VIEW_DTOFIELDS_INVITATIONCODES]: { autoCorrect: false },
  [Form.FORM_VIEW_NAME_OTP_VERIFY]: { ...withoutCorrection, inputMode: 'numeric', autoComplete: 'one-time-code' },
};

/** Some Xiaomi phones close the app when the system fills in an e-mail address while the caret is visible. */
const isXiaomi = Boolean(details.manufacturer?.toLowerCase().includes('xiaomi'));

/** A password with rules is a new one, for which the password manager can suggest a value. */
const isNewPassword = ({ constraints = [] }: FormField) =>
  constraints.some(({ type }) => type !== Form.CONSTRAINT_TYPE_REQUIRED);

/** The keyboard and autofill settings for a field. */
export function autofillPropsFor(field: FormField): Help {
  const { name = '', type, specialType } = field;
  if (type === Form.FORM_VIEW_TYPE_PASSWORD)
    return isNewPassword(field)
      ? { ...withoutCorrection, autoComplete: 'new-password', passwordRules: SUGGESTED_PASSWORD }
      : { ...withoutCorrection, autoComplete: 'current-password' };
  if (specialType === Form.FORM_VIEW_SPECIAL_TYPE_MOBILE_EMAIL_LOGIN) return { ...email, autoComplete: 'username' };
  if (isXiaomi && specialType === Form.FORM_VIEW_NAME_EMAIL)
    return { ...email, autoComplete: 'off', caretHidden: true };
  const inputProps = HELP[name] ?? (specialType === Form.FORM_VIEW_NAME_EMAIL ? email : {});
  return type === Form.FORM_VIEW_TYPE_NUMBER ? { inputMode: 'numeric', ...inputProps } : inputProps;
}
