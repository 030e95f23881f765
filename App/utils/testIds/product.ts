export const productTestIds = [] as const;
