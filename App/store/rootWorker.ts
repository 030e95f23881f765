/*
 * Connects the actions of all features with the workers that answer them, and starts everything
 * from one root saga. Some features are imported right away and hand their workers to `watch`. The
 * others are given to `watchLazily` as a function that calls `import()`, so that their code isn't
 * loaded together with this module; a table beside it names their actions and the mode for each.
 * The types at the end collect the names from both kinds, and `rootWorker.test.ts` compares them
 * with the actions that no reducer handles, so a forgotten registration shows up as a compile
 * error.
 */
import { all } from 'redux-saga/effects';
import { workers as account } from './account/sagas';
import { workers as cart } from './cart/sagas';
import { workers as category } from './category/sagas';
import { workers as filters } from './filters/sagas';
import { workers as home } from './home/sagas';
import { workers as caches } from './lazyCaches';
import { workers as payment } from './payment/sagas';
import { workers as product } from './product/sagas';
import { workers as search } from './search/sagas';
import { modes, workers as session } from './session/sagas';
import { watch, watchLazily } from './watch';

/**
 * A lazily loaded feature must list its actions here, because its workers aren't known before the
 * import; a new worker in such a module needs a line in the table, too. The mode depends on what a
 * repeated action would do. Claiming a coupon has "first", since a second tap would repeat the
 * claim, while a wish list's pages have "latest", since a late page would end up in the wrong
 * list. Loaders whose runs don't disturb each other can have "every". `as const` makes this a
 * tuple that keeps the type of each entry, which `Built` needs.
 */
const allWatchers = [
  watch(session, modes),
  watch(account),
  watch(caches),
  watch(cart, { addCartForBundle: 'once', addShareListToCart: 'once' }),
  watch(category),
  watch(home),
  watch(payment),
  watch(product, { addGoodsDetailReviews: 'once' }),
  watch(search),
  watch(filters),
  watchLazily(() => import('./account/cards'), {
    getCreditCardList: 'every',
    changeDefaultCreditCard: 'once',
    removeCredit: 'once',
  }),
  watchLazily(() => import('./account/inbox'), {
    getInboxList: 'every',
    getUserUnreadCount: 'every',
    readInbox: 'every',
    removeInbox: 'every',
  }),
  watchLazily(() => import('./account/membership'), {
    updateProfile: 'every',
    getEstampList: 'every',
    getEstampDetail: 'every',
  }),
  watchLazily(() => import('./account/biometrics'), {
    linkBiometrics: 'latest',
    unlinkBiometrics: 'latest',
    signinBiometrics: 'latest',
  }),
  watchLazily(() => import('./bank-offers/sagas'), {
    checkCustomerGroups: 'every',
    // A second tap would send the same card or code.
    checkVopOTP: 'first',
    getCrmAccountBalance: 'every',
    getVOPCommunityURL: 'every',
    requestVopOTP: 'every',
    updateCF: 'first',
  }),
  watchLazily(() => import('./bank-offers/dbsPoints'), {
    dbsPayWithPoints: 'every',
  }),
  watchLazily(() => import('./bank-offers/pointsSagas'), {
    citiGetOTP: 'every',
    citiIsFirstTimeUser: 'every',
    citiVerifyOTP: 'every',
    // A second tap would redeem the same points.
    redeemPoints: 'first',
    retrievePointInfo: 'latest',
  }),
  watchLazily(() => import('./checkout/workers'), {
    applyBankPromotion: 'every',
    autoApplyCoupon: 'every',
    deleteBankOffer: 'every',
    deleteValidatedCoupon: 'every',
    getAutoApplyCouponsWithRewardAmount: 'every',
    getBankOffer: 'every',
    getCheckoutInit: 'every',
    getCheckoutPageInfo: 'every',
    getCheckoutTnc: 'every',
    getPaymentMethodList: 'every',
    getPaymentModes: 'every',
    getPlasticBottleRecycleContent: 'every',
    placeOrderCheckout: 'every',
    placeOrderValidate: 'every',
    removeBankPromotion: 'every',
    removeCreditCard: 'every',
    removeRedeemCfPoint: 'every',
    resetCart: 'every',
    sendDeliveryRemark: 'every',
    setBankOffer: 'every',
    setCreditCard: 'every',
    setInputCouponCode: 'every',
    setPaymentMethod: 'every',
    setPaymentModes: 'every',
    setRedeemCfPoint: 'every',
    validateCoupon: 'every',
  }),
  watchLazily(() => import('./coupons/sagas'), {
    getCouponVoucherList: 'every',
    modifyStockAlarm: 'every',
  }),
  watchLazily(() => import('./coupons/grabSagas'), {
    getGrabCouponList: 'every',
    getLandingCouponList: 'every',
    // A second tap would claim the same coupon.
    assignCoupon: 'first',
    getFeaturedBanner: 'every',
  }),
  watchLazily(() => import('./delivery/addressBook'), {
    getAddressList: 'every',
    addAddress: 'once',
    updateAddress: 'every',
    setDefaultAddress: 'every',
    removeAddress: 'every',
    createClickAndCollectInfo: 'every',
    setPreferenceDeliveryAddress: 'every',
    validateExpressAddress: 'every',
    toggleAddressUpdateBanner: 'every',
  }),
  watchLazily(() => import('./delivery/destinations'), {
    setDeliveryAddress: 'every',
    setUsualAddress: 'every',
    setDeliveryMode: 'every',
    setPickUpStore: 'every',
    setUserSelectedDistrict: 'every',
    getStockFulfillment: 'every',
    getDeliverymodeWithRestoreFulfillment: 'every',
    setCartUsageForCart: 'every',
  }),
  watchLazily(() => import('./delivery/sagas'), {
    getStoreList: 'latest',
    getPickUpStoreList: 'latest',
    getStoreListByKeyWord: 'every',
    getAvailableStoreList: 'every',
    getRegionDistrictList: 'every',
    getHKMacauDistrictList: 'every',
    getStoreBrandList: 'every',
    getStoreDetail: 'every',
    getRegionFieldOption: 'every',
    getBrandList: 'every',
  }),
  watchLazily(() => import('./delivery/surroundings'), {
    getNearestAddress: 'every',
    getOtherStore: 'every',
    getCityList: 'every',
  }),
  watchLazily(() => import('./delivery/timeslots'), {
    getTimeslotList: 'every',
  }),
  watchLazily(() => import('./forms/sagas'), {
    getForm: 'every',
    getFormWithoutOption: 'every',
    requestFormStepIdValidateAndPrepareNextStep: 'every',
    getOptionList: 'every',
    getFieldOption: 'every',
    getFieldOptionByParentValue: 'every',
    getCaptcha: 'every',
    getCorporatePurchaseContent: 'latest',
  }),
  watchLazily(() => import('./news/sagas'), {
    getNewsList: 'every',
    updateNewsStatus: 'every',
    getNewsUnreadCount: 'every',
    visitNewsTab: 'every',
  }),
  watchLazily(() => import('./checkout/offers/codes'), {
    addCouponVoucher: 'every',
    removeCouponVoucher: 'every',
    addPromotionCode: 'every',
    addVoucherCode: 'every',
    removeCouponCode: 'every',
    removeVoucherCode: 'every',
  }),
  watchLazily(() => import('./checkout/offers/redemption'), {
    getRedemptionList: 'every',
  }),
  watchLazily(() => import('./orders/additionalOrder'), {
    getAdditionalOrderSuggestions: 'every',
    validateAdditionalOrder: 'every',
  }),
  watchLazily(() => import('./orders/sagas'), {
    getOrderHistoryList: 'every',
    getLatestOrderList: 'every',
    getRecentOrder: 'every',
    getOrderDetail: 'every',
    getPhysicalOrderHistoryList: 'every',
    getReorder: 'every',
    getRatingLabel: 'every',
    addToRating: 'every',
    getOrderInfo: 'every',
    postOrderReview: 'every',
    postDeliveryServiceReview: 'every',
    getReturnInfo: 'every',
    getLatestOrderEligibleForAdditionalOrder: 'every',
    postSubmitConsent: 'every',
  }),
  watchLazily(() => import('./product/reviewSagas'), {
    getGoodsReviewList: 'every',
    getProductRatingList: 'every',
    getReviewedProductRatingList: 'every',
    postProductRatingList: 'once',
  }),
  watchLazily(() => import('./promotions/sagas'), {
    getPromotionConfig: 'every',
    getOnlinePromotion: 'every',
    getFlashSalePromotion: 'every',
    getFlashSaleGoodsDetail: 'every',
    getHashTags: 'every',
    getSingleBrandPromotionBanner: 'every',
    getLDesc: 'every',
    getTag: 'every',
  }),
  watchLazily(() => import('./wishlist/sagas'), {
    getWishList: 'every',
    getDefaultWishList: 'every',
    getNotifyMe: 'every',
    syncGoodsListOutOfStock: 'every',
    getShareWishList: 'every',
    addProductsToWishlist: 'every',
    getSelectedWishListItems: 'every',
    // A late page of another list would be appended to the products of this one.
    getWishlistDetailsWithQuery: 'latest',
    createWishlist: 'every',
    deleteWishlist: 'every',
    addItemToWishlist: 'every',
    createProductInterest: 'every',
    deleteProductInterest: 'every',
    getBuyItAgain: 'every',
    getBuyItAgainList: 'every',
    addWishlistEntriesToCart: 'once',
  }),
] as const;

/**
 * The condition is always true. It is there because a conditional type treats the members of a
 * union one by one, whereas a plain `keyof` of a union gives only the keys that all members share.
 * For a union of one table with `getForm` and another with `getNewsList`, `keyof` would give
 * never, but this gives both names.
 */
type NamesIn<Table> = Table extends unknown ? keyof Table : never;
/**
 * The names of all actions that have a watcher. The test removes them from `UnhandledCreatorName`
 * and expects that nothing is left. For example, no reducer handles "getNewsList", so if its line
 * were deleted from the table of the news feature, the name would remain and the test would no
 * longer compile. An action that has both a reducer and a worker is fine, as removing a name that
 * isn't there changes nothing.
 */
export type Built = NamesIn<(typeof allWatchers)[number]>;

/** Starts the watchers of all features. */
export function* rootWorker() {
  // The inner `all` runs the watchers of one feature, which are keyed by action name, and the
  // outer one runs the features side by side. Both are needed: redux-saga would take a bare object
  // inside the outer list for a finished value and start none of its watchers. If one effect
  // fails, `all` cancels the others and the error ends this saga, so errors have to be dealt with
  // further down.
  yield all(allWatchers.map((watchers) => all(watchers)));
}
