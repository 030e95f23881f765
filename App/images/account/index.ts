export const accountImages = {};
