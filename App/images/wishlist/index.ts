import editIconGray from './editIconGray.svg';
import notifyMe from './notifyMe.svg';
import notifyMeFill from './notifyMeFill.svg';
import numberPlusShadow from './numberPlusShadow.svg';

export const wishlistImages = { editIconGray, notifyMe, notifyMeFill, numberPlusShadow };
