export const homeTestIds = [] as const;
