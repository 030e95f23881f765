import { accountImages } from './account';
import { bankOffersImages } from './bank-offers';
import { brandSwitchImages } from './brand-switch';
import { cartImages } from './cart';
import { categoryImages } from './category';
import { checkoutImages } from './checkout';
import { couponsImages } from './coupons';
import { deliveryImages } from './delivery';
import { expressImages } from './express';
import { filtersImages } from './filters';
import { flagshipImages } from './flagship';
import { formsImages } from './forms';
import { guideImages } from './guide';
import { homeImages } from './home';
import { kitImages } from './kit';
import { listingImages } from './listing';
import { newsImages } from './news';
import { ordersImages } from './orders';
import { paymentImages } from './payment';
import { productImages } from './product';
import { promotionsImages } from './promotions';
import { scanImages } from './scan';
import { searchImages } from './search';
import { shellImages } from './shell';
import { timesImages } from './times';
import { waitingRoomImages } from './waiting-room';
import { webViewImages } from './web-view';
import { wishlistImages } from './wishlist';

/** All images that are bundled with the app, by key. Each feature has a folder. */
export const Images = {
  ...accountImages,
  ...bankOffersImages,
  ...brandSwitchImages,
  ...cartImages,
  ...categoryImages,
  ...checkoutImages,
  ...couponsImages,
  ...deliveryImages,
  ...expressImages,
  ...filtersImages,
  ...flagshipImages,
  ...formsImages,
  ...guideImages,
  ...homeImages,
  ...kitImages,
  ...listingImages,
  ...newsImages,
  ...ordersImages,
  ...paymentImages,
  ...productImages,
  ...promotionsImages,
  ...scanImages,
  ...searchImages,
  ...shellImages,
  ...timesImages,
  ...waitingRoomImages,
  ...webViewImages,
  ...wishlistImages,
};
