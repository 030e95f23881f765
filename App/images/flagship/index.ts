export const flagshipImages = {};
