import type { Order } from '@/services/orders/records';
import AppStore from '@/store/AppStore';
import { getStaffPromotionList, isStaff, isStaffDiscountLayoutEnabled } from '@/store/bank-offers/bankOffers';
import { priceText } from '@/utils/money';

const NONE = '$0.00';

/** What staff and the best customers have been let off, where the shop wants to say so. */
export function discountsOf({ staffDiscount, appliedPromotions = [] }: Order) {
  const { buConfig, vipDiscountPromo } = AppStore.getState().base;
  const amountOf = (numbers: readonly string[]) => {
    const found = appliedPromotions.find(({ promoNumber }) => numbers.includes(String(promoNumber)));
    return found && (priceText(found.amount) || NONE);
  };
  const staff = staffDiscount ? priceText(staffDiscount) || NONE : amountOf(getStaffPromotionList());
  const vip = vipDiscountPromo?.promoNumber && amountOf([vipDiscountPromo.promoNumber]);
  return {
    staff: isStaff() && isStaffDiscountLayoutEnabled() ? staff : undefined,
    vip: buConfig?.VIP?.IS_ENABLE_VIP_BANNER ? vip : undefined,
  };
}
