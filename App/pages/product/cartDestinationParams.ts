import AppStore from '@/store/AppStore';
import { cncDeliveryMode, DeliveryModeType } from '@/utils/cart/modes';

const { expressPickUp, selfPickUp, homeDelivery } = cncDeliveryMode;

/** The store or district that the cart goes to, as parameters for requests about other products. */
export function cartDestinationParams(): { storeNumber?: string; district?: string } {
  const { deliveryMode, pickupStore, selectedDistrict } = AppStore.getState().cart.currentCart;
  const isOneOf = (...codes: string[]) => codes.some((code) => code === deliveryMode?.code);
  if (isOneOf(expressPickUp, selfPickUp) && pickupStore?.zuduStoreNumber)
    return { storeNumber: pickupStore.zuduStoreNumber };
  return isOneOf(DeliveryModeType.HDE, homeDelivery) && selectedDistrict ? { district: selectedDistrict } : {};
}
