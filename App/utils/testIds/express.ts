export const expressTestIds = [] as const;
