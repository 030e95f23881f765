export const filtersImages = {};
