import { all } from 'redux-saga/effects';
import * as AccountSagas from './account/sagas';
import AccountActions from './account/slice';
import * as BaseSagas from './session/sagas';
import BaseActions from './base/slice';
import * as CartSagas from './cart/sagas';
import CartActions from './cart/slice';
import * as CategorySagas from './category/sagas';
import CategoryActions from './category/slice';
import * as ItemFilterSagas from './filters/sagas';
import ItemFilterActions from './filters/slice';
import * as VipSagas from './coupons/sagas';
import VipActions from './coupons/slice';
import * as DestinationSagas from './delivery/destinations';
import * as StoreSagas from './delivery/sagas';
import * as TimeslotSagas from './delivery/timeslots';
import StoreActions from './delivery/storeSlice';
import * as CustomModuleSagas from './home/sagas';
import CustomModuleActions from './home/slice';
import * as NewsSagas from './news/sagas';
import NewsActions from './news/slice';
import * as CodeSagas from './offers/codes';
import * as RedemptionSagas from './offers/redemption';
import * as AdditionalOrderSagas from './orders/additionalOrder';
import * as OrderSagas from './orders/sagas';
import OrderActions from './orders/slice';
import * as PaymentSagas from './payment/paymentMode';
import * as GoodsReviewSagas from './product/reviewSagas';
import GoodsReviewActions from './product/reviewSlice';
import * as GoodsSagas from './product/sagas';
import GoodsActions from './product/slice';
import * as PromotionSagas from './promotions/sagas';
import PromotionActions from './promotions/slice';
import * as SearchSagas from './search/sagas';
import SearchActions from './search/slice';
import * as WishListSagas from './wishlist/sagas';
import WishListActions from './wishlist/slice';
import { watch } from './watch';

/** Starts the watchers of all features. */
export function* rootWorker() {
  yield all([
    ...watch(BaseActions, BaseSagas, BaseSagas.modes),
    ...watch(AccountActions, AccountSagas),
    ...watch(CartActions, {
      ...CartSagas,
      ...DestinationSagas,
      ...TimeslotSagas,
      ...CodeSagas,
      ...RedemptionSagas,
      ...PaymentSagas,
      ...AdditionalOrderSagas,
    }),
    ...watch(CategoryActions, CategorySagas),
    ...watch(CustomModuleActions, CustomModuleSagas),
    ...watch(GoodsActions, GoodsSagas),
    ...watch(GoodsReviewActions, GoodsReviewSagas),
    ...watch(ItemFilterActions, ItemFilterSagas),
    ...watch(NewsActions, NewsSagas),
    ...watch(OrderActions, OrderSagas),
    ...watch(PromotionActions, PromotionSagas),
    ...watch(SearchActions, SearchSagas),
    ...watch(StoreActions, StoreSagas),
    ...watch(VipActions, VipSagas),
    ...watch(WishListActions, WishListSagas),
  ]);
}
