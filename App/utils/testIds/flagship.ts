export const flagshipTestIds = [] as const;
