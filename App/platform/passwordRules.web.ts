import { useLayoutEffect } from 'react';
import type { usePasswordRules as native } from './passwordRules';

/** react-native-web leaves out the rules for the passwords that Safari suggests. */
export const usePasswordRules: typeof native = (field, rules) =>
  useLayoutEffect(() => {
    if (rules) (field.current as unknown as HTMLElement).setAttribute('passwordrules', rules);
  }, [field, rules]);
