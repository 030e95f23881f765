import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import type { RootState } from '@/store/reducers';

/** Extra time (ms) for the product that flies to the cart to land in it. */
const LANDING_DURATION = 400;

/** Counts the products that arrive in the cart while its icon is visible. */
export function useAddedCount(isInSight = true) {
  const [arrivals, setArrivals] = useState(0);
  const isAdding = useSelector(({ cart }: RootState) => cart.addingToCard);
  const animationTime = useSelector(({ cart }: RootState) => cart.animTime);
  useEffect(() => {
    // No cleanup: the response may arrive before the product has landed, and must not cancel the timer.
    if (isAdding && isInSight) setTimeout(() => setArrivals((count) => count + 1), animationTime + LANDING_DURATION);
  }, [isAdding, isInSight, animationTime]);
  return arrivals;
}
