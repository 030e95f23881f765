export const waitingRoomImages = {};
