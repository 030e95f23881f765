import { useSelector } from 'react-redux';
import type { RootState } from '@/store/reducers';
import { isAdditionalOrder } from '@/utils/cart/modes';

/** The number on the cart icon, or undefined if there is none to show. */
export function formatCartBadge(count: unknown, hide = false) {
  const units = Number(count);
  if (hide || !(units > 0)) return undefined;
  return units > 999 ? `${units}+` : String(units);
}

/** The badge for the current cart. If that holds additions to an order, only headers show it. */
export const useCartBadge = ({ isInHeader = false } = {}) =>
  useSelector(({ cart: { currentCart } }: RootState) =>
    formatCartBadge(currentCart.totalUnitCount, !isInHeader && isAdditionalOrder(currentCart)),
  );
