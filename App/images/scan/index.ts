export const scanImages = {};
