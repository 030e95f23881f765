export const kitImages = {};
