import type { accountTestIds } from './account';
import type { bankOffersTestIds } from './bank-offers';
import type { brandsTestIds } from './brands';
import type { cartTestIds } from './cart';
import type { categoryTestIds } from './category';
import type { checkoutTestIds } from './checkout';
import type { couponsTestIds } from './coupons';
import type { deliveryTestIds } from './delivery';
import type { expressTestIds } from './express';
import type { expressHomeTestIds } from './expressHome';
import type { expressListTestIds } from './expressList';
import type { expressSearchTestIds } from './expressSearch';
import type { filtersTestIds } from './filters';
import type { flagshipTestIds } from './flagship';
import type { formsTestIds } from './forms';
import type { homeTestIds } from './home';
import type { kitTestIds } from './kit';
import type { libraryTestIds } from './library';
import type { listingTestIds } from './listing';
import type { newsTestIds } from './news';
import type { ordersTestIds } from './orders';
import type { paymentTestIds } from './payment';
import type { productTestIds } from './product';
import type { promotionsTestIds } from './promotions';
import type { scanTestIds } from './scan';
import type { searchTestIds } from './search';
import type { timesTestIds } from './times';
import type { waitingRoomTestIds } from './waiting-room';
import type { wishlistTestIds } from './wishlist';

type Id =
  | (typeof accountTestIds)[number]
  | (typeof bankOffersTestIds)[number]
  | (typeof brandsTestIds)[number]
  | (typeof cartTestIds)[number]
  | (typeof categoryTestIds)[number]
  | (typeof checkoutTestIds)[number]
  | (typeof couponsTestIds)[number]
  | (typeof deliveryTestIds)[number]
  | (typeof expressSearchTestIds)[number]
  | (typeof expressListTestIds)[number]
  | (typeof expressTestIds)[number]
  | (typeof expressHomeTestIds)[number]
  | (typeof filtersTestIds)[number]
  | (typeof flagshipTestIds)[number]
  | (typeof formsTestIds)[number]
  | (typeof homeTestIds)[number]
  | (typeof kitTestIds)[number]
  | (typeof libraryTestIds)[number]
  | (typeof listingTestIds)[number]
  | (typeof newsTestIds)[number]
  | (typeof ordersTestIds)[number]
  | (typeof paymentTestIds)[number]
  | (typeof productTestIds)[number]
  | (typeof promotionsTestIds)[number]
  | (typeof scanTestIds)[number]
  | (typeof searchTestIds)[number]
  | (typeof timesTestIds)[number]
  | (typeof waitingRoomTestIds)[number]
  | (typeof wishlistTestIds)[number];

/** The test IDs. Each value equals its key, so that the app does not have to include a list of them. */
export const TestIds = new Proxy({} as { readonly [Key in Id]: Key }, { get: (_, key) => key });

export const testID = (id?: string) => ({ testID: id });

const TAB_LABELS = [
  'button-nav-home',
  'button-nav-category',
  'button-nav-news',
  'button-nav-my-cart',
  'button-my-account',
];
export const testIDNavBar = (index: number) => ({ accessible: true, accessibilityLabel: TAB_LABELS[index] });

export const accessibleSettings = (label?: string) =>
  label ? { accessibilityLabel: label, accessibilityHint: label, accessible: true } : {};
