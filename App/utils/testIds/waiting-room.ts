export const waitingRoomTestIds = [] as const;
