/**
 * Servers send `null` for missing values, but default values only replace `undefined`. This converts `null` to
 * `undefined` at any depth, and removes it from lists unless their positions matter (`keepsPlaces`). Fields are kept,
 * so that a `null` still clears a field of an earlier answer.
 */
export function nullToUndefined<Value>(received: Value, keepsPlaces?: boolean): Value;
export function nullToUndefined(received: unknown, keepsPlaces = false): unknown {
  if (received === null) return undefined;
  if (typeof received !== 'object') return received;
  if (Array.isArray(received)) {
    const entries = received.map((entry) => nullToUndefined(entry as unknown, keepsPlaces));
    return keepsPlaces ? entries : entries.filter((entry) => entry !== undefined);
  }
  // With `Object.entries`, phones would take longer to copy a long answer than to parse it.
  const fields: Record<string, unknown> = { ...received };
  for (const name in fields) {
    const value = fields[name];
    if (typeof value === 'object') fields[name] = nullToUndefined(value, keepsPlaces);
  }
  return fields;
}
