import notifyMe from './notifyMe.svg';
import notifyMeFill from './notifyMeFill.svg';
import numberPlusShadow from './numberPlusShadow.svg';

export const wishlistImages = { notifyMe, notifyMeFill, numberPlusShadow };
