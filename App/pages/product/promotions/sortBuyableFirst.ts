import type { Product } from '@/services/product/records';
import { supportCnCOnly, supportHDOnly } from '@/utils/product/deliveryMethods';
import { checkIsOutOfStock } from '@/utils/product/stock';

/** The delivery method of the cart. */
export interface CartDeliveryMethod {
  isHD?: boolean;
  isCC?: boolean;
}

/** Sorts products that can be added now first, then those that need another delivery method, and sold-out ones last. */
export function sortBuyableFirst(products: readonly Product[], { isHD, isCC }: CartDeliveryMethod) {
  const rankOf = (product: Product) => {
    if ((isHD && supportCnCOnly(product)) || (isCC && supportHDOnly(product))) return 1;
    return checkIsOutOfStock(product) ? 2 : 0;
  };
  return [0, 1, 2].flatMap((rank) => products.filter((product) => rankOf(product) === rank));
}
