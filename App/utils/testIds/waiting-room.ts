export const waitingRoomTestIds = ['btnAppPagesQueueitwebviewTouchableOpacity1'] as const;
