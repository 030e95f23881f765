import additionalOrderPromotion from './additionalOrderPromotion.svg';
import additionalSnackBar from './additionalSnackBar.svg';

export const ordersImages = { additionalOrderPromotion, additionalSnackBar };
