import { all } from 'redux-saga/effects';
import { workers as account } from './account/sagas';
import { workers as bankOffers } from './bank-offers/sagas';
import { workers as cart } from './cart/sagas';
import { workers as category } from './category/sagas';
import { workers as coupons } from './coupons/sagas';
import { workers as destinations } from './delivery/destinations';
import { workers as stores } from './delivery/sagas';
import { workers as timeslots } from './delivery/timeslots';
import { workers as filters } from './filters/sagas';
import { workers as home } from './home/sagas';
import { workers as news } from './news/sagas';
import { workers as codes } from './offers/codes';
import { workers as redemption } from './offers/redemption';
import { workers as additionalOrder } from './orders/additionalOrder';
import { workers as orders } from './orders/sagas';
import { workers as payment } from './payment/paymentMode';
import { workers as paymentReturn } from './payment/paymentReturn';
import GoodsReviewActions from './product/reviewSlice';
import { workers as product } from './product/sagas';
import { workers as promotions } from './promotions/sagas';
import { workers as caches } from './queryCaches';
import { workers as search } from './search/sagas';
import { modes, workers as session } from './session/sagas';
import { watchUnbuilt } from './unbuilt';
import { watch, watchLater } from './watch';
import { workers as wishlist } from './wishlist/sagas';

/** The workers of each feature, wherever its code is. */
const watched = [
  watch(session, modes),
  watch(account),
  watch(additionalOrder),
  watch(bankOffers),
  watch(caches),
  watch(cart),
  watch(category),
  watch(codes),
  watch(coupons),
  watch(destinations),
  watch(filters),
  watch(home),
  watch(news),
  watch(orders),
  watch(payment),
  watch(paymentReturn),
  watch(product),
  watch(promotions),
  watch(redemption),
  watch(search),
  watch(stores),
  watch(timeslots),
  watch(wishlist),
  watchLater(GoodsReviewActions, () => import('./product/reviewSagas')),
] as const;

type NamesIn<Table> = Table extends unknown ? keyof Table : never;
export type Built = NamesIn<(typeof watched)[number]>;

/** Starts the watchers of all features. */
export function* rootWorker() {
  yield all([watchUnbuilt, ...watched.map((watchers) => all(watchers))]);
}
