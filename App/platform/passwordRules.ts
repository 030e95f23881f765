import type { RefObject } from 'react';
import type { HostInstance } from 'react-native';

/** Phones get the rules from the text field itself. */
export const usePasswordRules: (field: RefObject<HostInstance | null>, rules?: string | null) => void = () => {};
