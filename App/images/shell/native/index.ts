import nativeTabAccount from './nativeTabAccount.png';
import nativeTabCart from './nativeTabCart.png';
import nativeTabCategory from './nativeTabCategory.png';
import nativeTabHome from './nativeTabHome.png';
import nativeTabList from './nativeTabList.png';

/** The platform's own tab bar cannot draw the others. */
export const nativeTabImages = { nativeTabAccount, nativeTabCart, nativeTabCategory, nativeTabHome, nativeTabList };
