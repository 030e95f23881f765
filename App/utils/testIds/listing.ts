export const listingTestIds = [] as const;
