import { useCallback, useState } from 'react';
import { batchAddProduct, getBatchAddProductParamWithItem } from '@/components/cart/batchAddProduct';
import type { Product } from '@/services/product/records';

/** Products that are ticked to be put into the cart together. */
export function useSelection() {
  const [selected, setSelected] = useState<readonly Product[]>();
  const [isAdding, setIsAdding] = useState(false);
  const isSelected = ({ code }: Product) => selected?.some((other) => other.code === code) ?? false;
  const tick = useCallback(
    (product: Product, isTicked: boolean) =>
      setSelected((all = []) => [...all.filter(({ code }) => code !== product.code), ...(isTicked ? [product] : [])]),
    [],
  );
  const addAll = () => {
    setIsAdding(true);
    for (const product of selected ?? []) {
      const request = getBatchAddProductParamWithItem(product, 'wishList');
      if (request) batchAddProduct({ data: product, comeFrom: 'wishList' }, request, { isImmediate: true });
    }
    setTimeout(() => {
      setSelected(undefined);
      setIsAdding(false);
    }, 200);
  };
  return { selected, setSelected, isSelected, tick, isAdding, addAll };
}
