import type { ProductItem } from '@/components/cart/EntryRow';
import type { CartEntry, SharedList } from '@/services/cart/records';
import type { WishlistEntry } from '@/services/wishlist/records';
import { formatAmount } from '@/utils/money';

export const SHARED_CART_EXPIRED = 'E150123';

type Loaded = SharedList | readonly { errorCode?: string }[];
const isRefusal = (list: Loaded): list is readonly { errorCode?: string }[] => Array.isArray(list);

/** The lines of a shared cart, or the error code if it can't be shown. */
export function readSharedCart(list: Loaded): { errorCode: string; rows: readonly CartEntry[] } {
  if (isRefusal(list)) return { errorCode: list[0]?.errorCode ?? '', rows: [] };
  return { errorCode: '', rows: [...(list.excludeProductList ?? []), ...(list.includeProductList ?? [])] };
}

export function toProductItem({ product = {} }: WishlistEntry): ProductItem {
  const { price, zuduPrice, baseOptions, stock } = product;
  const status = (baseOptions?.[0]?.selected?.stock ?? stock)?.stockLevelStatus;
  return {
    code: product.code,
    picture: product.images?.[0]?.url,
    name: product.zuduProductName ?? product.name ?? '',
    size: product.contentSizeUnit,
    price: price?.formattedValue ?? (zuduPrice?.value === undefined ? '' : formatAmount(zuduPrice.value)),
    isOutOfStock: status === 'outOfStock',
  };
}
