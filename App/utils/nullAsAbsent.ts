/**
 * Servers write `null` for what they have nothing to say about, and default values do not catch that. In what they have
 * sent it becomes `undefined`, at any depth, and leaves the lists. The fields stay, so that a `null` still empties a field
 * of an older answer, and so do those of a list whose places have a meaning (`keepsPlaces`).
 */
export function nullAsAbsent<Value>(received: Value, keepsPlaces?: boolean): Value;
export function nullAsAbsent(received: unknown, keepsPlaces = false): unknown {
  if (received === null) return undefined;
  if (Array.isArray(received)) {
    const entries: unknown[] = received;
    return entries
      .filter((entry) => keepsPlaces || (entry !== null && entry !== undefined))
      .map((entry) => nullAsAbsent(entry, keepsPlaces));
  }
  if (typeof received !== 'object') return received;
  return Object.fromEntries(
    Object.entries(received).map(([name, value]) => [name, nullAsAbsent(value as unknown, keepsPlaces)]),
  );
}
