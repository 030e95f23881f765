import type { CheckoutParams } from '@/navigation/params';
import type { CartWsDTO } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { getCurrentCart } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { shownTimeslot } from '@/store/delivery/chosenTimeslot';
import { currentPaymentMode } from '@/store/payment/choosing/choosePayment';
import { recipientAddressKey } from '@/utils/cart/addresses';
import { getDeliveriesGroup } from '@/utils/cart/deliveryGroups';
import { getPaymentMode } from '@/utils/cart/prices';

/** What the page shows when the shopper presses the button: exactly this is ordered, or nothing. */
export interface CheckoutSnapshot {
  cart: CartWsDTO;
  slotId?: string;
  payMode?: string;
}

/** Suppliers' products and vouchers are delivered at their own times. */
export const needsTimeslot = (cart: CartWsDTO) => getDeliveriesGroup(cart).some(({ name }) => name === 'larchmart');
/** Only vouchers and donations are not delivered to the member. */
export const needsAddress = (cart: CartWsDTO) => getDeliveriesGroup(cart).some(({ isVP, isFA }) => !isVP && !isFA);

export function takeCheckoutSnapshot({
  isAdditional,
  parentOrderDetail,
}: Partial<CheckoutParams> = {}): CheckoutSnapshot {
  const state = AppStore.getState();
  const cart = getCurrentCart(state);
  // Products added to an existing order are delivered with it.
  const slot = isAdditional ? (parentOrderDetail ?? state.order.orderDetail).pickUpTimeSlot : shownTimeslot();
  return {
    cart,
    slotId: needsTimeslot(cart) ? slot?.id : undefined,
    payMode: currentPaymentMode(),
  };
}

const contentsOf = ({ entries, deliveryMode, deliveryAddress, pickupStore }: CartWsDTO) => [
  entries
    ?.map(({ product, supplier, quantity, donationQuantity }) =>
      // A supplier delivers at its own times.
      [product?.code, supplier?.code, quantity, donationQuantity ?? 0].join(),
    )
    .toSorted(),
  [deliveryMode?.code, deliveryAddress?.id, recipientAddressKey(deliveryAddress), pickupStore?.name],
];

/** Whether a cart still has the same contents and destination. */
export const isSameDelivery = ({ cart }: CheckoutSnapshot, currentCart: CartWsDTO) =>
  JSON.stringify(contentsOf(cart)) === JSON.stringify(contentsOf(currentCart));

/** Whether a cart is still exactly what the shopper has seen, including the price. */
export function isSameOrder(order: CheckoutSnapshot, currentCart: CartWsDTO) {
  const priceKey = (cart: CartWsDTO, mode?: string) =>
    JSON.stringify([
      cart.appliedVouchers?.map(({ voucherCode }) => voucherCode).toSorted() ?? [],
      cart.appliedBankDayPromotions?.map(({ uid }) => uid) ?? [],
      cart.amountToPay?.value,
      mode,
    ]);
  const { cart, payMode } = order;
  return (
    isSameDelivery(order, currentCart) &&
    priceKey(cart, payMode) === priceKey(currentCart, getPaymentMode(currentCart) ?? payMode)
  );
}

export const reloadCheckout = () => AppStore.dispatch(CartActions.getCheckoutInit());
