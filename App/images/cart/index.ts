export const cartImages = {};
