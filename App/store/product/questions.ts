import { GoodsApi } from '@/services/product/GoodsApi';
import { ProductApi } from '@/services/product/ProductApi';
import { stripBpPrefix } from '@/utils/cart/ids';
import { DeliveryModeType } from '@/utils/cart/modes';
import AppStore from '../AppStore';
import { userId } from '../base/slice';
import { currentCartGuid, selectDeliveryModeId } from '../cart/selectors';

const { getState } = AppStore;

// Requests about a product whose answers depend on the shopper's cart.

/** The earliest delivery times of a product for the shopper's cart. */
export function fetchDeliverySlots(itemCode: string) {
  const state = getState();
  const user = userId(state);
  const cartId = user === 'anonymous' ? '' : currentCartGuid(state);
  return GoodsApi.getGoodsDeliverySlot(user, { productCode: stripBpPrefix(itemCode), cartId });
}

/** The stock of a product at the cart's destination. */
export function fetchStockStatus(productCode: string) {
  const state = getState();
  const guid = selectDeliveryModeId(state) ? currentCartGuid(state) : undefined;
  return GoodsApi.getProductStockLevelStatus(productCode, { fields: 'FULL', curr: 'HKD', guid });
}

interface Place {
  storeNumber?: string;
  isExpressDelivery?: boolean;
}
export const fetchBrandProducts = (brandCode: string, { storeNumber, isExpressDelivery = false }: Place) =>
  ProductApi.searchProductList({
    fields: 'PRODUCT_CAROUSEL',
    query: `:productBrandCode:productBrandCode:${brandCode}`,
    pageSize: 10,
    sort: 'bestSeller',
    curr: 'HKD',
    storeNumber,
    filterOOS: isExpressDelivery,
    deliveryMode: isExpressDelivery ? DeliveryModeType.HDE : undefined,
  });
