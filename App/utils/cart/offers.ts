import { I18n } from '@/i18n';
import type { BuConfig } from '@/services/base/records';
import type { AppliedPromotion, CartEntry, CartProduct, CartWsDTO } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { formatPrice } from '@/utils/money';
import { checkZuduSupportedDeliveryMethod } from './delivery';
import { isAdditionalOrder } from './modes';
import { cartEntryData, entryComponent } from './products';

interface WithPromotions {
  appliedPromotions?: readonly AppliedPromotion[];
}
export interface OfferRow {
  name?: string;
  desc?: string;
  value?: string | number;
  promoNumber?: AppliedPromotion['promoNumber'];
}

/** Staff discounts, which are left out of the promotions if they have their own section. */
function staffPromotions() {
  const { buConfig, vopConfig } = AppStore.getState().base;
  return buConfig?.BANK_PROMOTION?.BANK_PROMOTION_STAFF_DISCOUNT_ENABLED
    ? (vopConfig?.staffDiscountPromoNum?.split(/, */) ?? [])
    : [];
}

function promotionRows({ appliedPromotions }: CartWsDTO): OfferRow[] {
  const hidden = staffPromotions();
  return (appliedPromotions ?? [])
    .filter(({ message, promoNumber }) => message !== 'POINT REDEMPTION' && !hidden.includes(String(promoNumber)))
    .map(({ couponCode, message, amount, promoNumber }) => ({
      name: couponCode,
      desc: message,
      value: `-${formatPrice(amount)}`,
      promoNumber,
    }));
}

function pointRows({ payWithPointsMoneyValue, rewardLoyaltyPoints }: CartWsDTO): OfferRow[] {
  const earned = I18n.t('cart$.earned');
  return [
    ...(payWithPointsMoneyValue
      ? [{ desc: I18n.t('cart$.redeemed'), value: formatPrice(payWithPointsMoneyValue) }]
      : []),
    ...(rewardLoyaltyPoints
      ? [{ name: earned, desc: earned, value: `${rewardLoyaltyPoints}${I18n.t('cart$.earnedUnit')}` }]
      : []),
  ];
}

const sections = {
  promotion: promotionRows,
  cashleafPoints: pointRows,
  eVoucher: ({ appliedVoucherDetails }: CartWsDTO): OfferRow[] =>
    (appliedVoucherDetails ?? []).flatMap(({ description, valueFormatted }) =>
      description && valueFormatted
        ? [{ desc: description, value: `-${formatPrice({ formattedValue: valueFormatted })}` }]
        : [],
    ),
  eStamp: ({ earnedEStamps }: CartWsDTO): OfferRow[] =>
    earnedEStamps?.entries?.flatMap(({ name, balance }) => (name && balance ? [{ desc: name, value: balance }] : [])) ??
    [],
};
/** The discounts and rewards of a cart, by kind. */
export const getEnjoyedOffers = (cart: CartWsDTO, section: keyof typeof sections) => sections[section](cart);

export const getAppliedPromotionsMulipleLongMessage = ({ appliedPromotions }: WithPromotions) =>
  (appliedPromotions ?? []).flatMap(({ longMessage }) => longMessage || []);
export const getAppliedPromotionsLongMessage = ({ appliedPromotions }: WithPromotions) =>
  appliedPromotions?.find(({ longMessage }) => longMessage !== undefined)?.longMessage ?? '';

/** The offers that a line almost qualifies for. */
export const getEntryMissedPromotion = ({ missedOfferMessages }: CartEntry) =>
  (missedOfferMessages ?? []).flatMap(({ messages, title }) => (messages?.length ? messages : (title ?? [])));

export const getAdditionalOrderPromotion = (cart: CartWsDTO) =>
  isAdditionalOrder(cart) ? cart.appliedPromotions?.find(({ message }) => message)?.message : undefined;

/** Whether the cart page hides a redemption offer: it was added already, or is not available for this cart. */
export function hideInCartRedemptionOffer(
  product: CartProduct,
  cart: CartWsDTO | undefined,
  addedCodes: readonly string[],
  isHD: boolean,
  isCC: boolean,
  isExpress: boolean,
) {
  return (
    !cart ||
    addedCodes.includes(product.code ?? '') ||
    cartEntryData(product, entryComponent.IS_OUTOFSTOCK) === true ||
    !checkZuduSupportedDeliveryMethod(product, isHD, isCC, isExpress) ||
    product.zuduIsVirtualProduct === true
  );
}

export const getTotalEarnedPoint = ({ rewardLoyaltyPoints = 0, extraLoyaltyPointEarned }: CartWsDTO) =>
  rewardLoyaltyPoints + (extraLoyaltyPointEarned?.value ?? 0) || '0';

/** Extra points from the bank's programme. */
export function getExtraLoyaltyPointEarnedCart({ pointPromotions }: CartWsDTO, buConfig?: BuConfig) {
  const ids = String(buConfig?.VOP?.VOP_HSBC_EXT_REF_ID ?? '').split(',');
  const promotion = pointPromotions?.find(({ externalReferenceId: id }) => id && ids.includes(String(id)));
  return String(promotion?.amount?.value ?? 0);
}
