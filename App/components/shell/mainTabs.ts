import { Images } from '@/images';

/** The five tabs in their order, each with the key of its label. */
export const mainTabs = {
  Explore: { label: 'homeTab', icon: Images.homeTabIcon },
  Category: { label: 'categoryTab', icon: Images.categoryTabIcon },
  MyList: { label: 'wishlist.myList', icon: Images.myListTabIcon },
  Cart: { label: 'myCartTab', icon: Images.cartTabIcon },
  Account: { label: 'myAccountTab', icon: Images.accountIcon },
} as const;
