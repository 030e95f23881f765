/**
 * Has no pictures, so it adds no keys to `Images`.
 */
export const categoryImages = {};
