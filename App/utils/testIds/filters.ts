export const filtersTestIds = [] as const;
