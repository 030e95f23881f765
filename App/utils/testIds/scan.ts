export const scanTestIds = [] as const;
