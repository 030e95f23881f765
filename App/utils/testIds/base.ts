export const baseTestIds = ['btnAppPagesQueueitwebviewTouchableOpacity1'] as const;
