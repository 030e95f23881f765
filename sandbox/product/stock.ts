import type { Product } from './catalogue';
import { luck } from './deals';
import { deliveriesOf } from './record';

/** Where the shopper wants it from, or how it is to reach him. */
export interface Where {
  storeNumber?: string;
  deliveryMode?: string;
}

/** The app names a store also to the express shop, and then says so. */
export const isCollected = ({ storeNumber, deliveryMode }: Where) =>
  deliveryMode ? deliveryMode === 'ClickAndCollect' : Boolean(storeNumber);

/** Every store lacks something, and nothing is in stock for a delivery that the product does not allow. */
export function stockIn(product: Product, { storeNumber, deliveryMode }: Where) {
  if (storeNumber && luck(product.code, storeNumber) < 0.06) return 0;
  const method = deliveryMode === 'HomeExpressDelivery-zuvar' ? 'HomeDeliveryExpress' : deliveryMode;
  return method && !deliveriesOf(product).methods.includes(method) ? 0 : product.stock;
}
