export const listingImages = {};
