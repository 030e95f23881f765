/** The code at a store's entrance says this, and then which store it is. */
export const STORE_LINK = 'zuvar://scanstore/';
