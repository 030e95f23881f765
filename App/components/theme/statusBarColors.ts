/**
 * Maps page names to status bar titles and backgrounds, where only Account has a background other
 * than the default.
 */
export const color = { theme: '#1300A6', subTheme: '#214099' } as const;
export const fontSize = {} as const;

export const statusBarBackgroundColor = { default: color.theme, Account: color.subTheme } as const;
export const statusBarTitle = {
  Explore: 'Explore',
  Categories: 'Categories',
  Cart: 'Cart',
  Account: 'Account',
} as const;
