export const newsImages = {};
