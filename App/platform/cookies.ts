import CookieManager from '@preeternal/react-native-cookie-manager';

export interface Cookie {
  name: string;
  path: string;
  value: string;
}

/** The cookies shared by all requests and web views of the app. */
export const cookieJar = {
  set: async (url: string, cookie: Cookie): Promise<unknown> => CookieManager.set(url, cookie),
  /** iOS keeps those of web views in a separate store. */
  clear: async (): Promise<unknown> => CookieManager.clearAllStores(),
};
