/** Products that the advertising platform has named since the app was started. */
const promoted = new Set<string>();

/** All codes that are in lists called "item_codes", at any depth. */
export function findItemCodes(value: unknown): string[] {
  const codes: string[] = [];
  const waiting = [value];
  while (waiting.length) {
    const next = waiting.pop();
    if (typeof next !== 'object' || next === null) continue;
    for (const [key, inner] of Object.entries(next)) {
      if (key === 'item_codes' && Array.isArray(inner)) codes.push(...(inner as string[]));
      else waiting.push(inner);
    }
  }
  return codes;
}

/** Call this with every answer of the advertising platform. */
export const rememberVantroItems = (answer: unknown) => findItemCodes(answer).forEach((code) => promoted.add(code));

export const isVantroItem = (code: string) => promoted.has(code);
