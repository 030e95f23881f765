import account from './account.svg';
import cart from './cart.svg';
import category from './category.svg';
import home from './home.svg';
import list from './list.svg';

export const shellImages = { tabHome: home, tabCategory: category, tabList: list, tabCart: cart, tabAccount: account };
