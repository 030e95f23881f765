import account from './account.svg';
import apiError from './apiError.svg';
import cart from './cart.svg';
import cashleafCardLayout from './cashleafCardLayout.svg';
import cashleafVIPCardLayout from './cashleafVIPCardLayout.svg';
import category from './category.svg';
import headerNotiRedPoint from './headerNotiRedPoint.svg';
import home from './home.svg';
import list from './list.svg';
import lmtCny from './lmtCny.svg';
import logo from './logo.svg';
import maintenance from './maintenance.svg';
import { nativeTabImages } from './native';
import noNetwork from './noNetwork.svg';

export const shellImages = {
  ...nativeTabImages,
  apiError,
  cashleafCardLayout,
  cashleafVIPCardLayout,
  headerNotiRedPoint,
  lmtCny,
  logo,
  maintenance,
  noNetwork,
  homeTabIcon: home,
  categoryTabIcon: category,
  myListTabIcon: list,
  cartTabIcon: cart,
  accountIcon: account,
};
