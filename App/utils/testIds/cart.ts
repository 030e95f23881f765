export const cartTestIds = [] as const;
