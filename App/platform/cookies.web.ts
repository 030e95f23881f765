import type { cookieJar as native } from './cookies';

/** Browsers manage their cookies themselves, out of reach of scripts. */
export const cookieJar: typeof native = { set: async () => undefined, clear: async () => undefined };
