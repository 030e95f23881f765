import { useEffect, useEffectEvent, useState } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { FieldConstraint } from '@/services/forms/records';

/** What is wrong with a value; or all rules of the field, each with how it went. */
export type CheckResult = string | null | undefined | readonly FieldConstraint[];

export interface Checked {
  /** The field's own check. */
  customConstraint?: ((value: string) => CheckResult) | null;
  /** Told how each check went. */
  onEndEditing?: (event: object, result: CheckResult, name: string) => void;
  /** From outside; it takes the place of the field's own error. */
  error?: string;
  /** The form could not be sent: from now on each change is checked. */
  isSubmitError?: boolean;
}
interface Field {
  value: string;
  /** Which field a check was about. */
  name: string;
  /** Its rules are shown before anything is typed. */
  showsRules?: boolean;
}

/** Checks what a field holds, and remembers what is wrong with it. */
export function useCheck(
  { value, name, showsRules = false }: Field,
  { customConstraint, onEndEditing, error, isSubmitError = false }: Checked,
) {
  const [result, setResult] = useState(() => (showsRules ? customConstraint?.(value) : undefined));
  const [wasSubmitError, setWasSubmitError] = useState(false);
  if (isSubmitError !== wasSubmitError) {
    setWasSubmitError(isSubmitError);
    if (isSubmitError) setResult(customConstraint?.(value));
  }
  const tell = useEffectEvent(() => {
    if (customConstraint && (isSubmitError || showsRules)) onEndEditing?.({}, customConstraint(value), name);
  });
  useEffect(() => tell(), [isSubmitError]);

  const shown = error || (typeof result === 'string' ? result : '');
  useEffect(() => {
    if (shown) FAEventLogger.sendErrorMessageEventLog({ message: shown, eventAction: 'warning' });
  }, [shown]);
  return {
    shown,
    rules: typeof result === 'object' ? (result ?? undefined) : undefined,
    check: (next = value) => {
      if (!customConstraint) return;
      const found = customConstraint(next);
      setResult(found);
      onEndEditing?.({}, found, name);
    },
    forget: () => setResult(undefined),
  };
}
