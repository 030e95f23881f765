import type { Order } from '@/services/orders/records';
import AppStore from '@/store/AppStore';
import { shopTime, timeOf } from '@/utils/dates/clock';
import { formatDeliveryTimeslot } from '@/utils/dates/DeliveryDateFormat';

const MINUTE = 60_000;

/** When an express order is there. Riders leave when it is placed, or when they begin. */
export function arrivalOf({ created, placed = created, pickUpTimeSlot }: Order, lang?: string) {
  const ordered = timeOf(placed);
  const start = timeOf(pickUpTimeSlot?.startDate);
  const minutes = Number(AppStore.getState().base.buConfig?.HOME_EXPRESS?.DELIVERY_TIME) || 0;
  const time = ordered > start ? ordered + minutes * MINUTE : start;
  return `${formatDeliveryTimeslot({ startDate: time }, lang, false, 'express')} ${shopTime(time, 'HH:mm')}`;
}
