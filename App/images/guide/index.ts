export const guideImages = {};
