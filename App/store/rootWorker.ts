import { all } from 'redux-saga/effects';
import { workers as cards } from './account/cards';
import { workers as account } from './account/sagas';
import { workers as bankOffers } from './bank-offers/sagas';
import { workers as cart } from './cart/sagas';
import CartActions from './cart/slice';
import { workers as category } from './category/sagas';
import CheckoutActions from './checkout/slice';
import type { workers as CheckoutWorkers } from './checkout/workers';
import { workers as coupons } from './coupons/sagas';
import { workers as addressBook } from './delivery/addressBook';
import { workers as destinations } from './delivery/destinations';
import { modes as storeModes, workers as stores } from './delivery/sagas';
import { workers as timeslots } from './delivery/timeslots';
import { workers as filters } from './filters/sagas';
import { modes as formModes, workers as forms } from './forms/sagas';
import { workers as home } from './home/sagas';
import { workers as news } from './news/sagas';
import { workers as codes } from './offers/codes';
import { workers as redemption } from './offers/redemption';
import { workers as additionalOrder } from './orders/additionalOrder';
import { workers as orders } from './orders/sagas';
import { orderWorkers, workers as notices } from './payment/notices';
import { workers as payment } from './payment/paymentMode';
import { startWorkers as paymentStart, workers as paymentReturn } from './payment/paymentReturn';
import GoodsReviewActions from './product/reviewSlice';
import { workers as product } from './product/sagas';
import { workers as promotions } from './promotions/sagas';
import { workers as caches } from './queryCaches';
import { workers as search } from './search/sagas';
import { modes, workers as session } from './session/sagas';
import { watchUnbuilt } from './unbuilt';
import { watch, watchLater } from './watch';
import { workers as wishlist } from './wishlist/sagas';

/** What the checkout asks for. Its workers come with the first of these. */
const checkout = {
  applyBankPromotion: CartActions.applyBankPromotion,
  autoApplyCoupon: CartActions.autoApplyCoupon,
  deleteBankOffer: CartActions.deleteBankOffer,
  deleteValidatedCoupon: CartActions.deleteValidatedCoupon,
  getAutoApplyCouponsWithRewardAmount: CartActions.getAutoApplyCouponsWithRewardAmount,
  getBankOffer: CartActions.getBankOffer,
  getCheckoutInit: CartActions.getCheckoutInit,
  getCheckoutPageInfo: CartActions.getCheckoutPageInfo,
  getCheckoutTnc: CartActions.getCheckoutTnc,
  getPaymentMethodList: CartActions.getPaymentMethodList,
  getPaymentModes: CartActions.getPaymentModes,
  placeOrderCheckout: CartActions.placeOrderCheckout,
  placeOrderValidate: CartActions.placeOrderValidate,
  removeBankPromotion: CartActions.removeBankPromotion,
  removeCreditCard: CartActions.removeCreditCard,
  removeRedeemCfPoint: CartActions.removeRedeemCfPoint,
  resetCart: CartActions.resetCart,
  sendDeliveryRemark: CartActions.sendDeliveryRemark,
  setBankOffer: CartActions.setBankOffer,
  setCreditCard: CartActions.setCreditCard,
  setInputCouponCode: CartActions.setInputCouponCode,
  setPaymentMethod: CartActions.setPaymentMethod,
  setPaymentModes: CartActions.setPaymentModes,
  setRedeemCfPoint: CartActions.setRedeemCfPoint,
  validateCoupon: CartActions.validateCoupon,
} satisfies Record<keyof typeof CheckoutWorkers, unknown>;

/** The workers of each feature, wherever its code is. */
const watched = [
  watch(session, modes),
  watch(account),
  watch(additionalOrder),
  watch(addressBook),
  watch(bankOffers),
  watch(caches),
  watch(cards),
  watch(cart),
  watch(category),
  watch(codes),
  watch(coupons),
  watch(destinations),
  watch(filters),
  watch(forms, formModes),
  watch(home),
  watch(news),
  watch(orders),
  watch(notices),
  watch(orderWorkers),
  watch(payment),
  watch(paymentReturn),
  watch(paymentStart),
  watch(product),
  watch(promotions),
  watch(redemption),
  watch(search),
  watch(stores, storeModes),
  watch(timeslots),
  watch(wishlist),
  watchLater(checkout, () => import('./checkout/workers'), {
    placeOrderCheckout: 'first',
  }),
  watchLater(
    { getPlasticBottleRecycleContent: CheckoutActions.getPlasticBottleRecycleContent },
    () => import('./checkout/content'),
  ),
  watchLater(GoodsReviewActions, () => import('./product/reviewSagas')),
] as const;

type NamesIn<Table> = Table extends unknown ? keyof Table : never;
export type Built = NamesIn<(typeof watched)[number]>;

/** Starts the watchers of all features. */
export function* rootWorker() {
  yield all([watchUnbuilt, ...watched.map((watchers) => all(watchers))]);
}
