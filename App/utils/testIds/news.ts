export const newsTestIds = [] as const;
