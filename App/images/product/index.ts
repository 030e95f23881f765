import defaultProductImage from './defaultProductImage.svg';

export const productImages = { defaultProductImage };
