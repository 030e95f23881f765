export const promotionsTestIds = [] as const;
