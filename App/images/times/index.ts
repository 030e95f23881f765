import cartFreeGiftHeaderIcon from './cartFreeGiftHeaderIcon.svg';

export const timesImages = { cartFreeGiftHeaderIcon };
