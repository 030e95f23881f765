import { useSelector } from 'react-redux';
import type { RootState } from '@/store/reducers';
import { supportSDD } from '@/utils/product/deliveryMethods';
import { upcomingDate } from './summary/formatDeliveryDate';
import type { Availability } from './useAvailability';
import type { ProductPage } from './useProductPage';

/** The props for the components that show when the product arrives. */
export function useDeliveryEstimate(
  { product, flashSale, deliverySlot }: ProductPage,
  { isHD, isVP, isAvailable, stockLevelStatus }: Availability,
) {
  const mode = useSelector(({ cart }: RootState) => cart.currentCart.deliveryMode?.code);
  const showDeliverySlot = useSelector(({ base }: RootState) =>
    Boolean(base.buConfig?.PDP_DELIVERY?.AddOnOfferPDP_EARLIEST_TIMESLOT),
  );
  // An empty slot means that there is none.
  const hasEstimate = showDeliverySlot && isHD && isAvailable && mode !== undefined && deliverySlot !== '';
  return {
    stockLevelStatus,
    showDeliverySlot,
    flashSaleDetail: flashSale,
    preOrderDeliveryDate: upcomingDate(product.preOrderDeliveryDate),
    fastestDeliveryDate: upcomingDate(product.fastestDeliveryDate),
    countryDeliveryModeMap: hasEstimate ? [[mode]] : [],
    isSDD: supportSDD(product),
    isVirtualProduct: isVP,
    estimatedDeliveryTimeSlot: deliverySlot,
  };
}
