export const guideTestIds = [] as const;
