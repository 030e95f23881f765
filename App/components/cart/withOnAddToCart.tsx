import { type ComponentType, useLayoutEffect, useRef, useState } from 'react';
import AppStore from '@/store/AppStore';
import type { AddContext, AddToCartParams } from '@/store/cart/adding/addRequest';
import CartActions from '@/store/cart/slice';
import { batchAddProduct } from './batchAddProduct';

const createDispatcher =
  <Args extends unknown[]>(creator: (...args: Args) => { type: string }) =>
  (...args: Args) =>
    void AppStore.dispatch(creator(...args));

const dispatchers = {
  getCartMini: createDispatcher(CartActions.getCartMini),
  setQuantity: createDispatcher(CartActions.setQuantity),
  setUpdatingProduct: createDispatcher(CartActions.setUpdatingProduct),
};

interface Adding {
  onAddToCart: (request?: AddToCartParams) => void;
}
/** The props that the wrapped component gets in addition to its own. */
export type AddToCartProps = Adding & typeof dispatchers;

/**
 * Lets a component add products to the cart. The injected props never change, so they cause no re-renders. A parent can
 * pass its own `onAddToCart` to handle the requests differently.
 */
export function withOnAddToCart<Props extends object>(Component: ComponentType<Props & AddToCartProps>) {
  return function WithOnAddToCart(props: Props & AddContext & Partial<Adding>) {
    const latest = useRef<AddContext & Partial<Adding>>(props);
    useLayoutEffect(() => {
      latest.current = props;
    });
    const [context] = useState<AddToCartProps>(() => ({
      ...dispatchers,
      onAddToCart(request) {
        const { onAddToCart, ...context } = latest.current;
        if (onAddToCart) onAddToCart(request);
        else if (request) batchAddProduct(context, request);
      },
    }));
    return <Component {...props} {...context} />;
  };
}
