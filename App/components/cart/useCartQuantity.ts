import { useSelector } from 'react-redux';
import { stepperSelectors } from '@/store/cart/selectors';

/** Stepper props for a product. They are the same on every card and page, and change only with this product. */
export function useCartQuantity(itemCode: string) {
  const { value, valueUpdateTime, isLoading } = stepperSelectors(itemCode);
  return {
    value: useSelector(value),
    valueUpdateTime: useSelector(valueUpdateTime),
    isLoading: useSelector(isLoading),
  };
}
