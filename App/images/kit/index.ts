import sync from './sync.svg';

export const kitImages = { sync };
