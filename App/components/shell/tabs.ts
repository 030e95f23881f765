import { Images } from '@/images';

/** The five tabs in their order, each with the key of its label. */
export const tabs = {
  Explore: { label: 'homeTab', icon: Images.tabHome },
  Category: { label: 'categoryTab', icon: Images.tabCategory },
  MyList: { label: 'wishlist.myList', icon: Images.tabList },
  Cart: { label: 'myCartTab', icon: Images.tabCart },
  Account: { label: 'myAccountTab', icon: Images.tabAccount },
};
