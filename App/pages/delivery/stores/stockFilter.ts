import type { StoreWithStockStatus } from '@/services/product/pageRecords';
import type { StoreArea } from './useStoreDistricts';

const AVAILABLE = ['inStock', 'lowStock', 'lowInStock'];
export const hasStock = ({ stockStatus = '' }: StoreWithStockStatus) => AVAILABLE.includes(stockStatus);

export interface StockFilters {
  inStock: boolean;
  /** Only stores where orders can be collected. */
  cncOnly: boolean;
}
const matchesFilters =
  ({ inStock, cncOnly }: StockFilters, { region, district }: StoreArea = {}) =>
  (store: StoreWithStockStatus) =>
    (!region || store.address?.town === region) &&
    (!district || store.address?.district === district) &&
    (!inStock || hasStock(store)) &&
    (!cncOnly || Boolean(store.pickupExpressEligible));

/**
 * Filters the stores, and returns them with the place that was searched. Before the shopper has chosen a place, that is
 * the cart's destination, or the whole city if nothing is found there. If the destination has no district, `boxes`
 * are then ignored, too.
 */
export function filterStores(
  stores: readonly StoreWithStockStatus[],
  boxes: StockFilters,
  usual: StoreArea,
  chosen?: StoreArea,
): { place: StoreArea; shown: readonly StoreWithStockStatus[] } {
  const area = chosen ?? usual;
  const matchingStores = stores.filter(matchesFilters(boxes, area));
  if (chosen || matchingStores.length) return { place: area, shown: matchingStores };
  return { place: {}, shown: usual.district ? stores.filter(matchesFilters(boxes)) : stores };
}
