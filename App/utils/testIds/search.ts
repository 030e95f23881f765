export const searchTestIds = [] as const;
