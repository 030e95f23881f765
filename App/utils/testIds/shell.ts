export const shellTestIds = [] as const;
