import type { Product } from '@/services/product/records';
import { supportCnCOnly, supportHDOnly } from '@/utils/product/deliveryMethods';
import { checkIsOutOfStock } from '@/utils/product/stock';

/** How the cart comes to the shopper. */
export interface Way {
  isHD?: boolean;
  isCC?: boolean;
}

/** What can be added now comes first, then what comes another way, and last what is sold out. */
export function buyableFirst(products: readonly Product[], { isHD, isCC }: Way) {
  const rankOf = (product: Product) => {
    if ((isHD && supportCnCOnly(product)) || (isCC && supportHDOnly(product))) return 1;
    return checkIsOutOfStock(product) ? 2 : 0;
  };
  return [0, 1, 2].flatMap((rank) => products.filter((product) => rankOf(product) === rank));
}
