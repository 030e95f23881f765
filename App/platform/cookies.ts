import CookieManager from '@preeternal/react-native-cookie-manager';

export interface Cookie {
  name: string;
  path: string;
  value: string;
}

/** The cookies that every request and web page of the app shares. */
export const cookieJar = {
  set: async (url: string, cookie: Cookie): Promise<unknown> => CookieManager.set(url, cookie),
  /** An iPhone keeps those of web pages apart. */
  clear: async (): Promise<unknown> => CookieManager.clearAllStores(),
};
