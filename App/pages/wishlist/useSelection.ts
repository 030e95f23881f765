/*
 * Keeps the products ticked for the cart and adds them together. Selection mode lasts as long as
 * selected is defined, and a successful addAll ends it.
 */
import { useCallback, useState } from 'react';
import { addProductsToCart } from '@/components/cart/addProductsToCart';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import type { Product } from '@/services/product/records';

/** The products selected to be added to the cart together. */
export function useSelection() {
  // Undefined means that nothing is being selected, while an empty array means selection mode with
  // no product ticked yet.
  const [selected, setSelected] = useState<readonly Product[]>();
  const [isAdding, setIsAdding] = useState(false);
  const isSelected = ({ code }: Product) => selected?.some((other) => other.code === code) ?? false;
  // Takes the product out first and appends it only when ticked, so a code occurs at most once.
  // The updater form needs no dependencies, which keeps the function stable for memoized rows.
  const tick = useCallback(
    (product: Product, isTicked: boolean) =>
      setSelected((all = []) => [...all.filter(({ code }) => code !== product.code), ...(isTicked ? [product] : [])]),
    [],
  );
  const add = useSingleFlight(async () => {
    setIsAdding(true);
    // After a failure the selection stays, so the shopper can try again without ticking everything
    // anew.
    if (await addProductsToCart(selected?.map((product) => ({ product })) ?? [], 'wishList')) setSelected(undefined);
    setIsAdding(false);
  });
  return { selected, setSelected, isSelected, tick, isAdding, addAll: add };
}
