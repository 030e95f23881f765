import type { TextInputProps } from 'react-native';
import { I18n } from '@/i18n';

/** A number pad has no return key. iPhones show a button above it instead, whose text would always be English. */
export const numberPadButton = (returnKeyType?: TextInputProps['returnKeyType']) => ({
  inputAccessoryViewButtonLabel: I18n.t(returnKeyType === 'next' ? 'next' : 'done'),
});
