import { useSelector } from 'react-redux';
import type { RootState } from '@/store/reducers';
import { quantityOf } from '@/store/cart/selectors';
import { withoutPrefix } from '@/utils/cart/ids';

/** What the stepper of a product is given. It is the same on every card and page, and changes with this product alone. */
export function useCartQuantity(itemCode: string) {
  const code = withoutPrefix(itemCode);
  return {
    value: useSelector((state: RootState) => quantityOf(state, code)),
    valueUpdateTime: useSelector(({ cart }: RootState) => cart.addedItemTimeMap[code] ?? 0),
    isLoading: useSelector(({ cart }: RootState) => code in cart.wantedQuantities),
  };
}
