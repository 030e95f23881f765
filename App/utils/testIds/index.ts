import { accountTestIds } from './account';
import { baseTestIds } from './base';
import { brandsTestIds } from './brands';
import { cartTestIds } from './cart';
import { categoryTestIds } from './category';
import { checkoutTestIds } from './checkout';
import { couponsTestIds } from './coupons';
import { deliveryTestIds } from './delivery';
import { filtersTestIds } from './filters';
import { formsTestIds } from './forms';
import { guideTestIds } from './guide';
import { homeTestIds } from './home';
import { kitTestIds } from './kit';
import { listingTestIds } from './listing';
import { newsTestIds } from './news';
import { offersTestIds } from './offers';
import { ordersTestIds } from './orders';
import { paymentTestIds } from './payment';
import { productTestIds } from './product';
import { searchTestIds } from './search';
import { shellTestIds } from './shell';
import { storesTestIds } from './stores';
import { timesTestIds } from './times';
import { waitingRoomTestIds } from './waiting-room';
import { webViewTestIds } from './web-view';
import { wishlistTestIds } from './wishlist';

const keys = [
  ...accountTestIds,
  ...baseTestIds,
  ...brandsTestIds,
  ...cartTestIds,
  ...categoryTestIds,
  ...checkoutTestIds,
  ...couponsTestIds,
  ...deliveryTestIds,
  ...filtersTestIds,
  ...formsTestIds,
  ...guideTestIds,
  ...homeTestIds,
  ...kitTestIds,
  ...listingTestIds,
  ...newsTestIds,
  ...offersTestIds,
  ...ordersTestIds,
  ...paymentTestIds,
  ...productTestIds,
  ...searchTestIds,
  ...shellTestIds,
  ...storesTestIds,
  ...timesTestIds,
  ...waitingRoomTestIds,
  ...webViewTestIds,
  ...wishlistTestIds,
] as const;

/** The identifiers by which tests find elements. Each is the text of its own key. */
export const TestIds = Object.fromEntries(keys.map((key) => [key, key])) as { [Key in (typeof keys)[number]]: Key };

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
