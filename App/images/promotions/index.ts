export const promotionsImages = {};
