import redeemDazAzu from './redeemDazAzu.svg';

export const listingImages = { redeemDazAzu };
