const unescapeText = (text: string) => text.replaceAll('\\n', '\n').replaceAll('\\"', '"');

/** Replaces the literal escape sequences "\n" and "\"" in all strings of a value, at any depth. */
export function removeLiteralBackslashes<Value>(value: Value): Value;
export function removeLiteralBackslashes(value: unknown): unknown {
  if (typeof value === 'string') return unescapeText(value);
  if (Array.isArray(value)) return value.map((one: unknown) => removeLiteralBackslashes(one));
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(Object.entries(value).map(([key, one]) => [key, removeLiteralBackslashes(one as unknown)]));
}
