import type { Action } from '@reduxjs/toolkit';
import { takeEvery } from 'redux-saga/effects';
import { reportError } from '@/platform/errors';
import { upperSnake } from './defineActions';
import type { ForWorkers } from './reducers';
import type { Built } from './rootWorker';

/**
 * Creators whose workers are still to be built, each with the feature that will bring it. The compiler wants a name here
 * as long as nothing answers its action, and wants it gone as soon as something does.
 */
const UNBUILT: Record<Exclude<ForWorkers, Built>, string> = {
  accountUpdate: 'account',

  getCheckoutInit: 'checkout',
  getCheckoutPageInfo: 'checkout',
  getCheckoutTnc: 'checkout',
  placeOrderCheckout: 'checkout',
  placeOrderValidate: 'checkout',
  resetCart: 'checkout',
  sendDeliveryRemark: 'checkout',

  setDeliveryMode: 'delivery',

  appliedEcouponAndEvoucher: 'offers',
  applyBankPromotion: 'offers',
  applyCouponAndVoucher: 'offers',
  autoApplyCoupon: 'offers',
  deleteBankOffer: 'offers',
  deleteValidatedCoupon: 'offers',
  getAppliedEcouponAndEvoucher: 'offers',
  getAutoApplyCouponsWithRewardAmount: 'offers',
  getBankOffer: 'offers',
  getBankPromotionList: 'offers',
  getEcouponAndEvoucherList: 'offers',
  removeBankPromotion: 'offers',
  removeCouponAndVoucher: 'offers',
  removeRedeemCfPoint: 'offers',
  setBankOffer: 'offers',
  setInputCouponCode: 'offers',
  setRedeemCfPoint: 'offers',
  validateCoupon: 'offers',

  getPaymentMethodList: 'payment',
  getPaymentModes: 'payment',
  releaseOrder: 'payment',
  removeCreditCard: 'payment',
  setCreditCard: 'payment',
  setPaymentMethod: 'payment',
  setPaymentModes: 'payment',
  setPaymentModesEmpty: 'payment',

  getGoodsReviewList: 'product',

  searchGoodsList: 'search',
};

type Asked = Action<string> & { onFailure?: () => void };

/** Reports whoever asks for such a worker, and lets their request fail, so that nothing waits for it. */
export const watchUnbuilt = takeEvery(Object.keys(UNBUILT).map(upperSnake), ({ type, onFailure }: Asked) => {
  reportError(new Error(`Nothing answers ${type} yet`), 'store');
  onFailure?.();
});
