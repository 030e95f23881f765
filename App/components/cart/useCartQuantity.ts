import { useSelector } from 'react-redux';
import { stepperSelectors } from '@/store/cart/selectors';

/** The props for a product's stepper. It is the same on every card and page, and changes with this product alone. */
export function useCartQuantity(itemCode: string) {
  const { value, valueUpdateTime, isLoading } = stepperSelectors(itemCode);
  return {
    value: useSelector(value),
    valueUpdateTime: useSelector(valueUpdateTime),
    isLoading: useSelector(isLoading),
  };
}
