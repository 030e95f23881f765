import { useSelector } from 'react-redux';
import type { RootState } from '@/store/reducers';
import { checkZuduSupportedDeliveryMethod } from '@/utils/cart/delivery';
import { supportCnC } from '@/utils/product/deliveryMethods';
import type { ProductPage } from './useProductPage';

/** Whether the product is available at the destination of the cart, and with which delivery method. */
export function useAvailability({ product, stock = product.stock, isExpress, isHD, isCC }: ProductPage) {
  const pickupStore = useSelector(({ cart }: RootState) => cart.currentCart.pickupStore);
  const supportsDelivery = (home: boolean, store: boolean) =>
    checkZuduSupportedDeliveryMethod(product, home, store, isExpress);
  const isVP = product.zuduIsVirtualProduct === true;
  // The platform has two names for low stock, and only one of them has a text.
  const stockLevelStatus = stock?.stockLevelStatus === 'lowInStock' ? 'lowStock' : stock?.stockLevelStatus;
  const codeLowerCase = stockLevelStatus?.toLowerCase();
  const isAvailable = isVP || (!isHD && !isCC) || supportsDelivery(isHD, isCC);
  return {
    isHD,
    isCC,
    isVP,
    isAvailable,
    isClickCollect: supportCnC(product),
    showDeliveryTagConly: !isAvailable && supportsDelivery(!isHD, !isCC),
    stockLevelStatus,
    stockLevelQuantity: stock?.stockLevel,
    codeLowerCase,
    outOfStock: codeLowerCase === 'outofstock',
    storePickUpInfo: isCC ? pickupStore : undefined,
  };
}
export type Availability = ReturnType<typeof useAvailability>;
