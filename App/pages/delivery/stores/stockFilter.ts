import type { StockStore } from '@/services/product/pageRecords';
import type { Place } from './useStorePlaces';

const AVAILABLE = ['inStock', 'lowStock', 'lowInStock'];
export const hasStock = ({ stockStatus = '' }: StockStore) => AVAILABLE.includes(stockStatus);

export interface Boxes {
  inStock: boolean;
  /** Only where orders can be collected. */
  cncOnly: boolean;
}
const fits =
  ({ inStock, cncOnly }: Boxes, { region, district }: Place = {}) =>
  (store: StockStore) =>
    (!region || store.address?.town === region) &&
    (!district || store.address?.district === district) &&
    (!inStock || hasStock(store)) &&
    (!cncOnly || Boolean(store.pickupExpressEligible));

/**
 * The stores that are shown, and the place that they are shown for. The first search is for where the cart goes; when it
 * finds nothing there it becomes one for the whole town.
 */
export function narrow(
  stores: readonly StockStore[],
  boxes: Boxes,
  usual: Place,
  chosen?: Place,
): { place: Place; shown: readonly StockStore[] } {
  const place = chosen ?? usual;
  const found = stores.filter(fits(boxes, place));
  if (chosen || found.length) return { place, shown: found };
  return { place: {}, shown: usual.district ? stores.filter(fits(boxes)) : stores };
}
