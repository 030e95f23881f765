import { useSelector } from 'react-redux';
import type { RootState } from '@/store/reducers';
import { isAdditionalOrder } from '@/utils/cart/modes';

/** The number on the cart's icon; nothing when there is none to show. */
export function formatCartBadge(count: unknown, hide = false) {
  const units = Number(count);
  if (hide || !(units > 0)) return undefined;
  return units > 999 ? `${units}+` : String(units);
}

/** Below the tabs stands the shopper's usual cart; a header has the one that is being filled, an order's additions too. */
export const useCartBadge = ({ isInHeader = false } = {}) =>
  useSelector(({ cart: { currentCart } }: RootState) =>
    formatCartBadge(currentCart.totalUnitCount, !isInHeader && isAdditionalOrder(currentCart)),
  );
