import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import type { CartEntry, CartWsDTO, ConsignmentDelivery, PriceValue } from '@/services/cart/records';

type Cart = CartWsDTO;
const amount = (price?: PriceValue) => price?.value ?? 0;
/** The formatted price, or the bare number if the platform sent no text. */
const textOf = (price: PriceValue) => price.formattedValue ?? price.value?.toString();

export const getAmountToPayValue = ({ amountToPay }: Cart) => amount(amountToPay);
export const getTotalPriceValue = ({ totalPrice }: Cart) => amount(totalPrice);
/** Before any discounts. */
export const getUnitPriceTotalPrice = ({ totalPriceWithoutPromotions }: Cart) => amount(totalPriceWithoutPromotions);
/** The discounts on products and on the whole order. What is paid with e-vouchers and points is listed separately. */
export const getDiscountValue = ({ productDiscounts, orderDiscounts }: Cart) =>
  amount(productDiscounts) + amount(orderDiscounts);
/** The full price minus discounts. The platform's own subtotal does not subtract those for the whole order. */
export const getSubtotalPrice = (cart: Cart) =>
  // Without rounding, $19.90 less $5 and $14.90 would be just below zero, and shown as "- $0.00".
  Math.round((getUnitPriceTotalPrice(cart) - getDiscountValue(cart) - amount(cart.cashDiscount)) * 100) / 100;
export const getRoundingPrice = ({ rounding }: Cart) => amount(rounding);
export const getPaymentMode = ({ paymentMode }: Cart) => paymentMode?.code;

export const getEachDeliveryFee = ({ consignmentDeliveries }: Cart) => consignmentDeliveries ?? [];
export const getEachDeliveryFeeCharge = ({ deliveryCharge }: ConsignmentDelivery) => amount(deliveryCharge);
export const getDeliveryCost = ({ deliveryCost }: Cart) => String(amount(deliveryCost));
export const getSmallOrderFee = ({ smallAmountCharge }: Cart) => amount(smallAmountCharge);
export const getPlasticBagChargeFee = ({ plasticBagCharge }: Cart) => amount(plasticBagCharge);
export const checkPlasticBagCharge = (cart: Cart) => getPlasticBagChargeFee(cart) > 0;

/** Whether part of the vouchers' value would be lost. */
export const getAppliedVocuherLargerThanCart = ({ zuduVoucherAmount, totalPrice }: Cart) =>
  amount(zuduVoucherAmount) > amount(totalPrice);

export function getEntryTotalPrice({ totalPrice, stampStatus }: CartEntry) {
  if (typeof totalPrice?.value !== 'number') return '';
  if (totalPrice.value === 0) return `${stampStatus ? ' ' : ''}${I18n.t('mybag_label_free')}`;
  return totalPrice.formattedValue ?? totalPrice.value;
}

export function getRecivedPointRedemptionPrice(cart: Cart, pointsOnly = false) {
  const { payWithPointsMoneyValue, redeemLoyaltyMoney } = cart;
  const price = (!pointsOnly && redeemLoyaltyMoney) || payWithPointsMoneyValue;
  return (price && textOf(price)) ?? '0';
}

/** The discount on products from promotions. Undefined if it is zero, so that no line is shown. */
export function getRecivedPromotionPrice(cart: Cart, countsReceived = false) {
  const { productDiscounts, appliedPromotions, receivedPromotions } = cart;
  const { value, formattedValue } = productDiscounts ?? {};
  const counted = [appliedPromotions, countsReceived || value === undefined ? receivedPromotions : undefined];
  return counted.some((promotions) => promotions?.length) && (value === undefined || value > 0)
    ? formattedValue
    : undefined;
}

export function getSavedPriceValue({ savedPrice, savedPriceWithoutDeliveryCost }: Cart) {
  const saved = amount(FeatureFlags.enableSavedPriceWithoutDeliveryCost() ? savedPriceWithoutDeliveryCost : savedPrice);
  return saved > 0 ? saved : '';
}

export function getTaxValue({ taxes }: Cart, isStandard = false) {
  const rate = taxes?.find(({ code = '' }) =>
    isStandard ? code === 'Standard' : code.includes('-full'),
  )?.percentValue;
  return rate && rate > 0 ? rate : '';
}

export const getTotalReferencePrice = ({ zuduTotalReferencePriceData: price }: Cart) => price && textOf(price);

/** The amount paid with each gift card. */
export const getGiftCardPaidAmount = ({ giftCardPaidAmount }: Cart) =>
  giftCardPaidAmount?.length
    ? giftCardPaidAmount.flatMap((card) => (card.amount ? [textOf(card.amount)] : []))
    : undefined;
