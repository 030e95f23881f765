import type { Order } from '@/services/orders/records';
import AppStore from '@/store/AppStore';
import { getStaffPromotionList, isStaff, isStaffDiscountLayoutEnabled } from '@/store/bank-offers/bankOffers';
import { formatPrice } from '@/utils/money';

const NONE = '$0.00';

/** The staff and VIP discounts of an order, if the shop is set to show them. */
export function discountsOf({ staffDiscount, appliedPromotions = [] }: Order) {
  const { buConfig, vipDiscountPromo } = AppStore.getState().base;
  const amountOf = (numbers: readonly string[]) => {
    const promotion = appliedPromotions.find(({ promoNumber }) => numbers.includes(String(promoNumber)));
    return promotion && (formatPrice(promotion.amount) || NONE);
  };
  const staff = staffDiscount ? formatPrice(staffDiscount) || NONE : amountOf(getStaffPromotionList());
  const vip = vipDiscountPromo?.promoNumber && amountOf([vipDiscountPromo.promoNumber]);
  return {
    staff: isStaff() && isStaffDiscountLayoutEnabled() ? staff : undefined,
    vip: buConfig?.VIP?.IS_ENABLE_VIP_BANNER ? vip : undefined,
  };
}
