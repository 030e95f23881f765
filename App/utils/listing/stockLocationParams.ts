import type { CartWsDTO } from '@/services/cart/records';
import { cncDeliveryMode, DeliveryModeType, determineDeliveryMode } from '@/utils/cart/modes';

const { expressPickUp, standardPickUp, selfPickUp, homeDelivery } = cncDeliveryMode;
const FROM_STORE: readonly string[] = [expressPickUp, standardPickUp, selfPickUp, DeliveryModeType.HDE];

/** The search parameters for the stock at the cart's destination. */
export function stockLocationParams({ deliveryMode, pickupStore, selectedDistrict }: CartWsDTO): {
  storeNumber?: string;
  district?: string;
} {
  const code = deliveryMode?.code ?? '';
  const storeNumber = pickupStore?.zuduStoreNumber;
  if (FROM_STORE.includes(code) && storeNumber) return { storeNumber };
  return code === homeDelivery && selectedDistrict ? { district: selectedDistrict } : {};
}

/**
 * `stockLocationParams` for text searches and lists without sold-out products. A pick-up point has no stock of its own, so they
 * are not limited to it.
 */
export function searchLocationParams(cart: CartWsDTO) {
  const { storeNumber, district } = stockLocationParams(cart);
  const isPoint = determineDeliveryMode(cart.pickupStore) === selfPickUp;
  return { storeNumber: isPoint ? undefined : storeNumber, district };
}
