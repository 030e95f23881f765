import { useEffect, useEffectEvent, useState } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';

/** The error message for a value, if there is one. */
export type CheckResult = string | null | undefined;

export interface ValidationProps {
  /** The field's own validation. */
  customConstraint?: ((value: string) => CheckResult) | null;
  /** Called with the result of each check. */
  onEndEditing?: (event: object, result: CheckResult, name: string) => void;
  /** An error from outside, which overrides the field's own. */
  error?: string;
  /** The form could not be sent, so each change is checked from now on. */
  isSubmitError?: boolean;
}
interface Field {
  value: string;
  /** Identifies the field for `onEndEditing`. */
  name: string;
}

/** Validates a field's value, and keeps its error. */
export function useFieldValidation(
  { value, name }: Field,
  { customConstraint, onEndEditing, error, isSubmitError = false }: ValidationProps,
) {
  const [result, setResult] = useState<CheckResult>();
  const [wasSubmitError, setWasSubmitError] = useState(false);
  if (isSubmitError !== wasSubmitError) {
    setWasSubmitError(isSubmitError);
    if (isSubmitError) setResult(customConstraint?.(value));
  }
  const reportError = useEffectEvent(() => {
    if (customConstraint && isSubmitError) onEndEditing?.({}, customConstraint(value), name);
  });
  useEffect(() => reportError(), [isSubmitError]);

  const visibleError = error || result || '';
  useEffect(() => {
    if (visibleError) FAEventLogger.sendErrorMessageEventLog({ message: visibleError, eventAction: 'warning' });
  }, [visibleError]);
  return {
    shown: visibleError,
    check: (next = value) => {
      if (!customConstraint) return;
      const message = customConstraint(next);
      setResult(message);
      onEndEditing?.({}, message, name);
    },
    clearResult: () => setResult(undefined),
  };
}
