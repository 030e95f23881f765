export const webViewTestIds = [] as const;
