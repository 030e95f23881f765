/*
 * Picks the one text that says when an order arrives or can be collected. The pickup wording wins
 * over everything else, then comes a fallback for an order without a time slot, and only after
 * that the slot itself, worded as an express arrival or as a formatted slot.
 */
import { useSelector } from 'react-redux';
import { I18n } from '@/i18n';
import type { Order } from '@/services/orders/records';
import type { RootState } from '@/store/reducers';
import { showCncPickupWording } from '@/utils/cart/delivery';
import { isCC, isExpressMode } from '@/utils/cart/modes';
import { formatDeliveryTimeslot } from '@/utils/dates/DeliveryDateFormat';
import { expressArrivalText } from './arrival';

/** When an order arrives or can be collected, as a text. */
export function useDeliveryTime(order: Order) {
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  // The order's own pickup store wins, and the cart's store stands in only if the order has none.
  const store = useSelector(({ cart }: RootState) => order.pickupStore ?? cart.currentCart.pickupStore);
  const { pickUpTimeSlot } = order;
  if (showCncPickupWording({ pickupStore: store }, isCC(order))) return I18n.t('order.cncPickupDate');
  if (!pickUpTimeSlot) return I18n.t('order.noPickUpTimeSlot');
  return isExpressMode(order) ? expressArrivalText(order) : formatDeliveryTimeslot(pickUpTimeSlot, lang);
}
