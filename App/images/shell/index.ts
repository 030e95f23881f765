import account from './account.svg';
import cart from './cart.svg';
import category from './category.svg';
import headerNotiRedPoint from './headerNotiRedPoint.svg';
import home from './home.svg';
import list from './list.svg';
import { nativeTabImages } from './native';

export const shellImages = {
  ...nativeTabImages,
  headerNotiRedPoint,
  tabHome: home,
  tabCategory: category,
  tabList: list,
  tabCart: cart,
  tabAccount: account,
};
