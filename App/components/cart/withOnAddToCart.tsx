import { type ComponentType, useCallback, useLayoutEffect, useRef } from 'react';
import type { AddContext, AddToCartParams } from '@/store/cart/addRequest';
import { batchAddProduct } from './batchAddProduct';

/** What the wrapped component is given beside its own properties. */
export interface OnAddToCart {
  onAddToCart: (request?: AddToCartParams) => void;
}

/** Lets a component put products into the cart. What it is given stays the same, so that nothing is drawn again for it. */
export function withOnAddToCart<Props extends object>(Component: ComponentType<Props & OnAddToCart>) {
  return function WithOnAddToCart(props: Props & AddContext) {
    const context = useRef<AddContext>(props);
    useLayoutEffect(() => void (context.current = props));
    const onAddToCart = useCallback(
      (request?: AddToCartParams) => request && batchAddProduct(context.current, request),
      [],
    );
    return <Component {...props} onAddToCart={onAddToCart} />;
  };
}
