/** The tabs' names in analytics, the same in every language. */
export const NAV_BAR_TAB_NAME_EN: Readonly<Record<string, string | undefined>> = {
  Explore: 'Home',
  Category: 'Category',
  MyList: 'My List',
  Cart: 'My Cart',
  Account: 'My Account',
};

export const getNavBarTabNameByRoute = (routeName = '') => NAV_BAR_TAB_NAME_EN[routeName] ?? routeName;
