import { Platform } from 'react-native';

/** The state of a field for screen readers, which read the error again each time the field is focused. */
export const fieldAccessibilityProps = (isRequired: boolean, error?: string | null, errorId?: string): object =>
  Platform.OS === 'web'
    ? {
        'aria-invalid': !!error,
        'aria-describedby': error ? errorId : undefined,
        'aria-required': isRequired || undefined,
      }
    : { accessibilityHint: error || undefined };
