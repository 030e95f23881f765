/*
 * Finds replacements for a sold-out product in two requests: one for recommended codes, and a
 * search that turns these codes into products for the current cart's location. What can't be
 * bought is dropped, and the rest is reported to analytics and returned.
 */
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { logError } from '@/analytics/events/logError';
import { ProductApi } from '@/services/product/ProductApi';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import { DeliveryModeType, isExpressMode } from '@/utils/cart/modes';
import { cartEntryData, entryComponent } from '@/utils/cart/products';
import { searchLocationParams } from '@/utils/listing/stockLocationParams';

/**
 * Both the page size of the search and the cap on the result, which is shorter if some hits can't
 * be bought.
 */
const MAX_SUBSTITUTES = 10;
export const substitutesListData = () => FAEventLogger.getGeneralItemListData('ccsCartUnvailableFindSimilar');

/** A product without a known stock counts as available. */
const canBeBought = (product: Product) =>
  cartEntryData(product, entryComponent.STOCK_LEVEL) !== 0 &&
  cartEntryData(product, entryComponent.MAX_ORDER_QUANTITY) !== 0;

/** Products that the shopper can have instead of one that is sold out. The list can be empty. */
export async function findSubstitutes(itemCode: string): Promise<readonly Product[]> {
  // Covers reading the store and sending the event as well, so callers get an empty list for those
  // errors too.
  try {
    const { buConfig } = AppStore.getState().base;
    const answer = await ProductApi.getSubstitutionProducts({ itemCode, param: { buConfig } });
    // Recommendations without a code are dropped, as `flatMap` flattens their empty arrays away.
    const codes = answer?.recommends?.flatMap(({ base_product_code: code }) => code ?? []) ?? [];
    if (!codes.length) return [];
    // Read after the first request, so that a cart changed in the meantime counts.
    const { currentCart } = AppStore.getState().cart;
    const { products = [] } = await ProductApi.searchProductList({
      query: codes.join(' '),
      currentPage: 0,
      pageSize: MAX_SUBSTITUTES,
      cameFrom: 'search',
      fields: 'FULL',
      ...searchLocationParams(currentCart),
      // The express cart rejects products without express delivery.
      deliveryMode: isExpressMode(currentCart) ? DeliveryModeType.HDE : undefined,
    });
    const substitutes = products.filter(canBeBought).slice(0, MAX_SUBSTITUTES);
    FAEventLogger.sendGeneralViewItemListEventLog({ ...substitutesListData(), products: substitutes });
    return substitutes;
  } catch (error) {
    logError(error);
    return [];
  }
}
