export const accountTestIds = [] as const;
