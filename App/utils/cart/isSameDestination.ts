import type { CartWsDTO } from '@/services/cart/records';
import { getAddressDisplay } from './addresses';
import { isCC } from './modes';

/** The address of a pick-up is only that of the person who collects it. */
const addressOf = (cart: CartWsDTO) => (isCC(cart) ? undefined : cart.deliveryAddress);
const placeOf = (cart: CartWsDTO) => [cart.deliveryMode?.code, cart.selectedDistrict, addressOf(cart)?.id].join();
/** Includes the text, because a corrected address keeps its id. Short answers may lack these details. */
const detailsOf = (cart: CartWsDTO) => [cart.pickupStore?.name, getAddressDisplay(addressOf(cart) ?? {})];

/** Whether a cart still goes to the same place, so that its timeslots still apply. */
export function isSameDestination(before: CartWsDTO, now: CartWsDTO) {
  const known = detailsOf(before);
  const isKept = (detail: string | undefined, at: number) => !detail || !known[at] || detail === known[at];
  return placeOf(before) === placeOf(now) && detailsOf(now).every(isKept);
}
