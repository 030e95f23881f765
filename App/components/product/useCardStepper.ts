import { useState } from 'react';
import { useSelector } from 'react-redux';
import { useCartQuantity } from '@/components/cart/useCartQuantity';
import type { AddToCartProps } from '@/components/cart/withOnAddToCart';
import { stepperSelectors } from '@/store/cart/selectors';
import { changeCartQuantity } from './cardActions';

/** Stepper props for a listed product: its quantity in the cart, and the handler for changes. */
export function useCardStepper(
  itemCode: string,
  card: Parameters<typeof changeCartQuantity>[0],
  onAddToCart: AddToCartProps['onAddToCart'],
) {
  const { value, valueUpdateTime } = useCartQuantity(itemCode);
  // Restores the old number if the shopper goes back without choosing a delivery place.
  const [resetTime, setResetTime] = useState(0);
  return {
    value,
    valueUpdateTime: Math.max(valueUpdateTime, resetTime),
    onChange: (quantity: number) => changeCartQuantity(card, quantity, onAddToCart, () => setResetTime(Date.now())),
  };
}

/**
 * Returns a function that raises a product's limit by its free and donated items. They are part of the stepper's
 * quantity, but the limit is for the items that the shopper buys.
 */
export function useRaisedLimit(itemCode: string) {
  const notBought = useSelector(stepperSelectors(itemCode).notBought);
  return (limit?: number | null) => (limit == null ? undefined : limit + notBought);
}
