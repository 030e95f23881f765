import blueLocation from './blueLocation.svg';

export const deliveryImages = { blueLocation };
