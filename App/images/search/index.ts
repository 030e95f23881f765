export const searchImages = {};
