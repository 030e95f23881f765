export const homeImages = {};
