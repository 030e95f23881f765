/** Products that the advertising platform has returned since the app was started. */
const promoted = new Set<string>();

/** All codes in lists named "item_codes", at any depth. */
export function findItemCodes(value: unknown): string[] {
  const codes: string[] = [];
  const pendingValues = [value];
  while (pendingValues.length) {
    const next = pendingValues.pop();
    if (typeof next !== 'object' || next === null) continue;
    for (const [key, inner] of Object.entries(next)) {
      if (key === 'item_codes' && Array.isArray(inner)) codes.push(...(inner as string[]));
      else pendingValues.push(inner);
    }
  }
  return codes;
}

/** Call this with every response from the advertising platform. */
export const rememberVantroItems = (answer: unknown) => findItemCodes(answer).forEach((code) => promoted.add(code));

export const isVantroItem = (code: string) => promoted.has(code);
