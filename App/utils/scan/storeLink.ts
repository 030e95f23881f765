/** The code at a store's entrance starts with this, followed by the store. */
export const STORE_LINK = 'zuvar://scanstore/';
