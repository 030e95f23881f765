import { type ComponentType, useLayoutEffect, useRef, useState } from 'react';
import AppStore from '@/store/AppStore';
import type { AddContext, AddToCartParams } from '@/store/cart/addRequest';
import CartActions from '@/store/cart/slice';
import { batchAddProduct } from './batchAddProduct';

const dispatching =
  <Args extends unknown[], Action extends { type: string }>(creator: (...args: Args) => Action) =>
  (...args: Args) =>
    void AppStore.dispatch(creator(...args));

const dispatchers = {
  getCartMini: dispatching(CartActions.getCartMini),
  setQuantity: dispatching(CartActions.setQuantity),
  setUpdatingProduct: dispatching(CartActions.setUpdatingProduct),
};
type Dispatchers = typeof dispatchers;

/** What the wrapped component is given beside its own properties. */
export interface OnAddToCart extends Dispatchers {
  onAddToCart: (request?: AddToCartParams) => void;
}

/** Lets a component put products into the cart. What it is given stays the same, so that nothing is drawn again for it. */
export function withOnAddToCart<Props extends object>(Component: ComponentType<Props & OnAddToCart>) {
  return function WithOnAddToCart(props: Props & AddContext) {
    const context = useRef<AddContext>(props);
    useLayoutEffect(() => void (context.current = props));
    const [given] = useState<OnAddToCart>(() => ({
      ...dispatchers,
      onAddToCart: (request) => request && batchAddProduct(context.current, request),
    }));
    return <Component {...props} {...given} />;
  };
}
