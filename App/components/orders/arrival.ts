import type { Order } from '@/services/orders/records';
import AppStore from '@/store/AppStore';
import { shopTime, timeOf } from '@/utils/dates/clock';
import { formatDeliveryTimeslot } from '@/utils/dates/DeliveryDateFormat';

const MINUTE = 60_000;

/** When riders are there: they leave when an order is placed, or when they begin. */
export function arrivalOf({ placed: listed, created = listed, pickUpTimeSlot }: Order) {
  const placed = timeOf(created);
  const start = timeOf(pickUpTimeSlot?.startDate);
  const minutes = Number(AppStore.getState().base.buConfig?.HOME_EXPRESS?.DELIVERY_TIME) || 0;
  const time = placed > start ? placed + minutes * MINUTE : start;
  return `${formatDeliveryTimeslot({ startDate: time }, undefined, false, 'express')} ${shopTime(time, 'HH:mm')}`;
}
