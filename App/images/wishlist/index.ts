import numberPlusShadow from './numberPlusShadow.svg';

export const wishlistImages = { numberPlusShadow };
