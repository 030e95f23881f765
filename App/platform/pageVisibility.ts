/** Phones let an app finish what it has started. */
export const isPageHidden = () => false;
