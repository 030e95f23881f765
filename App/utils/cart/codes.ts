/** Lists name a base product with "BP_" in front, which carts, requests and events do not know. */
export const withoutPrefix = (code: string) => code.replace('BP_', '');
