/** Phones render rows ahead automatically. */
export const renderListsWhileScrolling = () => {};
