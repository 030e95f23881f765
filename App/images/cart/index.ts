import cartEmpty from './cartEmpty.svg';

export const cartImages = { cartEmpty };
