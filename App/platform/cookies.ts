import CookieManager from '@preeternal/react-native-cookie-manager';

export interface Cookie {
  name: string;
  path: string;
  value: string;
}

/** The cookies of the app's requests, which Android also uses for web views. */
export const cookieJar = {
  set: async (url: string, cookie: Cookie): Promise<unknown> => CookieManager.set(url, cookie),
  /** Also deletes all that web pages have stored (`native/withGradleFixes.js` and `withPodFixes.js`). */
  clear: async (): Promise<unknown> => CookieManager.clearAllStores(),
};
