/** Only browsers have a document around the page. */
export const scrollByKeys = () => {};
export const printWholePages = () => {};
