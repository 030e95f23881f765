/**
 * Servers send `null` for missing values, but default values only replace `undefined`. This converts `null` to
 * `undefined` at any depth, and removes it from lists unless their positions matter (`keepsPlaces`). Fields are kept,
 * so that a `null` still clears a field of an earlier answer.
 */
export function nullToUndefined<Value>(received: Value, keepsPlaces?: boolean): Value;
export function nullToUndefined(received: unknown, keepsPlaces = false): unknown {
  if (received === null) return undefined;
  if (Array.isArray(received)) {
    const entries: unknown[] = received;
    return entries
      .filter((entry) => keepsPlaces || (entry !== null && entry !== undefined))
      .map((entry) => nullToUndefined(entry, keepsPlaces));
  }
  if (typeof received !== 'object') return received;
  return Object.fromEntries(
    Object.entries(received).map(([name, value]) => [name, nullToUndefined(value as unknown, keepsPlaces)]),
  );
}
