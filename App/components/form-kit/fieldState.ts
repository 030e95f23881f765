import { Platform } from 'react-native';

/** What a screen reader says of a field. A browser reads the error again whenever somebody comes back to the field. */
export const fieldState = (isRequired: boolean, error?: string | null, errorId?: string): object =>
  Platform.OS === 'web'
    ? {
        'aria-invalid': !!error,
        'aria-describedby': error ? errorId : undefined,
        'aria-required': isRequired || undefined,
      }
    : { accessibilityHint: error || undefined };
