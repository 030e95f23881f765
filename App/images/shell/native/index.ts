import nativeTabAccount from './nativeTabAccount.png';
import nativeTabCart from './nativeTabCart.png';
import nativeTabCategory from './nativeTabCategory.png';
import nativeTabHome from './nativeTabHome.png';
import nativeTabList from './nativeTabList.png';

/** PNG copies of the tab icons, because the native tab bar can't render SVG. */
export const nativeTabImages = { nativeTabAccount, nativeTabCart, nativeTabCategory, nativeTabHome, nativeTabList };
