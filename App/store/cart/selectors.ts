import { createSelector } from '@reduxjs/toolkit';
import type { AppliedVoucher, BankOfferRecord, CartEntry, CartProduct, GiftChoice } from '@/services/cart/records';
import { getCartId, stripBpPrefix } from '@/utils/cart/ids';
import { isExpressMode, isStandardCart } from '@/utils/cart/modes';
import { cartEntryData, entryComponent } from '@/utils/cart/products';
import { userId } from '../base/slice';
import type { RootState } from '../reducers';
import { shownDonation, shownFreeItems, shownQuantity, wantedQuantities } from './quantitiesSlice';

const none: readonly never[] = [];

export const getCurrentCart = ({ cart }: RootState) => cart.currentCart;
/** Whether the shopper is in the express shop, which means that the current cart is an express one. */
export const isExpressNow = (state: RootState) => isExpressMode(getCurrentCart(state));
/** The page that shows the current cart. */
export const cartPage = (state: RootState) => (isExpressNow(state) ? 'ExpressCart' : 'Cart');
/** The store that ships express orders, not the pick-up store of the usual cart. */
export const expressStore = (state: RootState) =>
  isExpressNow(state) ? getCurrentCart(state).pickupStore?.zuduStoreNumber : undefined;
/** The cart's delivery address. If the member's address book has loaded and is empty, there is none. */
export const cartAddress = ({ account, cart }: RootState) =>
  account.addressList?.length === 0 ? undefined : cart.currentCart.deliveryAddress;
export const getDeliveryModeList = ({ cart }: RootState) => cart.deliveryModeList;
export const getAnonymousGUID = ({ cart }: RootState) => cart.guid;
export const getBankOfferList = ({ cart }: RootState) => cart.bankOfferList;
export const getVoucherCouponList = ({ vip }: RootState) => vip.couponList;
/** Identifies the delivery place: the district, or the pick-up store. */
export const selectDeliveryModeId = ({ cart: { currentCart } }: RootState) =>
  currentCart.selectedDistrict === '' ? currentCart.pickupStore?.zuduStoreNumber : currentCart.selectedDistrict;

/** Whether the cart may be empty only because the guest's products are still loading, or have failed to load. */
export const missingGuestItems = ({ cart: { currentCart, guestItems } }: RootState) =>
  isStandardCart(currentCart) && !currentCart.entries?.length ? guestItems : undefined;

export const quantityOf = ({ cart }: RootState, itemCode: string) => shownQuantity(cart, stripBpPrefix(itemCode));

/** Whether the first product is being added to a cart that is still empty. */
export const isFirstItemPending = ({ cart }: RootState) =>
  !cart.currentCart.entries?.length &&
  Object.values({ ...cart.itemCodeToQuantityMap, ...wantedQuantities(cart) }).some(Boolean);

/** The state of a product's steppers, shared by all cards and pages. */
export const stepperSelectors = (itemCode: string) => {
  const code = stripBpPrefix(itemCode);
  return {
    value: (state: RootState) => quantityOf(state, code),
    /** How many of these items the shopper doesn't buy, because they are free or donated. */
    notBought: (state: RootState) =>
      quantityOf(state, code) && shownFreeItems(state.cart, code) + shownDonation(state.cart, code),
    valueUpdateTime: ({ cart }: RootState) => Math.max(cart.cartUpdateTime, cart.addedItemTimeMap[code] ?? 0),
    isLoading: ({ cart }: RootState) => code in wantedQuantities(cart),
  };
};

export { getCurrentCart as currentCart };
/** The ID used in requests about the cart. */
export const currentCartId = (state: RootState) => getCartId(getCurrentCart(state), userId(state));
/** Identifies a cart in requests. */
export interface CartKey {
  user: string;
  /** Absent while the shopper has no cart. */
  id?: string;
}

/** The cart on screen. After a login, it is still the guest's until the member's own has loaded. */
export function currentCartKey(state: RootState): CartKey {
  const { currentCart, guid } = state.cart;
  const user = guid && currentCart.guid === guid ? 'anonymous' : userId(state);
  return { user, id: getCartId(currentCart, user) };
}

export const currentCartGuid = (state: RootState) => getCurrentCart(state).guid;
export const deliveryModeList = (state: RootState) => getDeliveryModeList(state) ?? none;
export const voucherCouponList = (state: RootState) => {
  const wallet = getVoucherCouponList(state);
  return (wallet && 'vouchers' in wallet && wallet.vouchers) || none;
};
export const appliedVouchers = (state: RootState) => getCurrentCart(state).appliedVouchers ?? none;

export const isPromotionOrCoupon = ({ voucherType, type }: AppliedVoucher) =>
  voucherType === 'PROMOTION' || type === 'COUPON';
const vouchers = (state: RootState) => getCurrentCart(state).appliedVoucherDetails;
const selectVouchers = (fits: (voucher: AppliedVoucher) => boolean) =>
  createSelector([vouchers], (applied) => applied?.filter(fits));

export const generalAppliedCoupon = selectVouchers(isPromotionOrCoupon);
export { generalAppliedCoupon as appliedPromotion };
export const selectPromotionCode = selectVouchers(({ voucherType }) => voucherType === 'PROMOTION');
export const appliedEVoucher = selectVouchers((voucher) => !isPromotionOrCoupon(voucher));
export { appliedEVoucher as appliedEVoucherCoupon };
/** The applied coupons that come from the shopper's wallet. */
export const appliedECoupon = createSelector([generalAppliedCoupon, voucherCouponList], (applied, wallet) =>
  applied?.filter(({ voucherCode }) => wallet.some((own) => own.voucherCode === voucherCode)),
);

/** Finds a gift's product in the cart, which lists products that are out of stock separately. */
export const selectCartFreeGiftProductCodeToEntryMap = createSelector(
  [getCurrentCart],
  ({ entries, outOfStockProducts }) =>
    new Map<string | undefined, CartEntry>(
      [...(entries ?? []), ...(outOfStockProducts?.entries ?? [])].map((entry) => [entry.product?.code, entry]),
    ),
);

const isLow = (product?: CartProduct) => cartEntryData(product, entryComponent.IS_LOWSTOCK) === true;
/** Sorts gifts: available ones first, and among them those low in stock last. */
export const selectCartGwpPrintMessageList = createSelector(
  [selectCartFreeGiftProductCodeToEntryMap, getCurrentCart],
  (entries, { gwpPrintMessages }) => {
    const rank = ({ gwpMessageEntity: gift }: GiftChoice) =>
      (gift?.haveStock === false ? 2 : 0) + (isLow(entries.get(gift?.product?.code)?.product) ? 1 : 0);
    return gwpPrintMessages?.toSorted((a, b) => rank(a) - rank(b)) ?? none;
  },
);

export const selectBankDayPromotions = (state: RootState) => getBankOfferList(state)?.bankDayPromotions ?? none;
const selectPromotions = (isBanner: boolean) =>
  createSelector([selectBankDayPromotions], (promotions: readonly BankOfferRecord[]) =>
    promotions.filter((promotion) => promotion.isBanner === isBanner),
  );
export const selectBankOffers = selectPromotions(false);
export const selectBankOfferBanners = selectPromotions(true);
export const selectFilteredBankOfferList = createSelector(
  [getBankOfferList, selectBankOffers],
  (list, bankDayPromotions) => list && { ...list, bankDayPromotions },
);
