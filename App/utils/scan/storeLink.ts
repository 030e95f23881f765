/** Prefix of the code at a store's entrance. The rest of the code identifies the store. */
export const STORE_LINK = 'zuvar://scanstore/';
