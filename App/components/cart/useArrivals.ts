import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import type { RootState } from '@/store/reducers';

/** A product that flies to the cart needs a moment to land in it. */
const LANDING = 400;

/** Counts the products that arrive in the cart while it is in sight. */
export function useArrivals(isInSight = true) {
  const [arrivals, setArrivals] = useState(0);
  const isAdding = useSelector(({ cart }: RootState) => cart.addingToCard);
  const flight = useSelector(({ cart }: RootState) => cart.animTime);
  useEffect(() => {
    // The answer of the server may come before the product has arrived, and does not hold it up.
    if (isAdding && isInSight) setTimeout(() => setArrivals((count) => count + 1), flight + LANDING);
  }, [isAdding, isInSight, flight]);
  return arrivals;
}
