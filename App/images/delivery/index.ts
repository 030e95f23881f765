export const deliveryImages = {};
