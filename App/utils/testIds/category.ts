export const categoryTestIds = [] as const;
