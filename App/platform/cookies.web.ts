import type { cookieJar as native } from './cookies';

/** A browser keeps its cookies itself, out of reach of scripts. */
export const cookieJar: typeof native = { set: async () => undefined, clear: async () => undefined };
