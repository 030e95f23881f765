import { useEffect, useEffectEvent, useState } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';

/** What is wrong with a value, if anything is. */
export type CheckResult = string | null | undefined;

export interface ValidationProps {
  /** The field's own check. */
  customConstraint?: ((value: string) => CheckResult) | null;
  /** Told how each check went. */
  onEndEditing?: (event: object, result: CheckResult, name: string) => void;
  /** An error from outside, which replaces the field's own. */
  error?: string;
  /** The form could not be sent: from now on each change is checked. */
  isSubmitError?: boolean;
}
interface Field {
  value: string;
  /** Which field a check was about. */
  name: string;
}

/** Checks what a field holds, and remembers what is wrong with it. */
export function useCheck(
  { value, name }: Field,
  { customConstraint, onEndEditing, error, isSubmitError = false }: ValidationProps,
) {
  const [result, setResult] = useState<CheckResult>();
  const [wasSubmitError, setWasSubmitError] = useState(false);
  if (isSubmitError !== wasSubmitError) {
    setWasSubmitError(isSubmitError);
    if (isSubmitError) setResult(customConstraint?.(value));
  }
  const tell = useEffectEvent(() => {
    if (customConstraint && isSubmitError) onEndEditing?.({}, customConstraint(value), name);
  });
  useEffect(() => tell(), [isSubmitError]);

  const shown = error || result || '';
  useEffect(() => {
    if (shown) FAEventLogger.sendErrorMessageEventLog({ message: shown, eventAction: 'warning' });
  }, [shown]);
  return {
    shown,
    check: (next = value) => {
      if (!customConstraint) return;
      const found = customConstraint(next);
      setResult(found);
      onEndEditing?.({}, found, name);
    },
    forget: () => setResult(undefined),
  };
}
