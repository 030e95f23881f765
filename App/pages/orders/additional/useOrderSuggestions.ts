import { useCallback, useEffect, useMemo, useState } from 'react';
import { useSelector } from 'react-redux';
import type { OrderSuggestions } from '@/services/cart/records';
import type { Product, ProductSearchResult } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';
import SearchActions from '@/store/search/slice';
import { stripBpPrefix } from '@/utils/cart/ids';
import { addedToCartProductCodes } from '@/utils/cart/products';

/** With these fields, the products found do not replace those of the search page. */
const CARDS = { fields: 'PRODUCT_CAROUSEL' };
const NO_PRODUCTS: readonly Product[] = [];

/**
 * Products that the shop suggests adding to an order. They load after the cart, because its address decides what is in
 * stock.
 */
export function useOrderSuggestions(orderCode: string, isReady: boolean) {
  const isStarted = useSelector(({ account }: RootState) => account.isAccountInit === true);
  const [codes, setCodes] = useState<readonly string[]>();
  const [products, setProducts] = useState<readonly Product[]>();
  const [hasFailed, setHasFailed] = useState(false);

  const loadCodes = useCallback(() => {
    if (!isStarted || !orderCode) return;
    const handleCodes = ({ suggestionItems = [] }: OrderSuggestions) => {
      setCodes(suggestionItems);
      setHasFailed(false);
    };
    const handleFailure = () => setHasFailed(true);
    AppStore.dispatch(CartActions.getAdditionalOrderSuggestions({ orderCode }, handleCodes, handleFailure));
  }, [isStarted, orderCode]);
  useEffect(loadCodes, [loadCodes]);

  const listedCodes = useMemo(() => {
    if (!isReady || !codes) return undefined;
    // What was left in the cart while adding to another order would be charged too, and only this list can remove it.
    const codesInCart = addedToCartProductCodes(AppStore.getState().cart.currentCart);
    return [...codesInCart.filter((code) => !codes.map(stripBpPrefix).includes(code)), ...codes];
  }, [isReady, codes]);

  const loadProducts = useCallback(() => {
    if (!listedCodes?.length) return;
    const showProducts = (answer: ProductSearchResult) => {
      setProducts(answer.products ?? []);
      setHasFailed(false);
    };
    const handleFailure = () => setHasFailed(true);
    const request = [
      0,
      listedCodes.length,
      listedCodes.join(' '),
      showProducts,
      false,
      CARDS,
      undefined,
      undefined,
      handleFailure,
      true,
    ] as const;
    AppStore.dispatch(SearchActions.searchProductList(...request));
  }, [listedCodes]);
  useEffect(loadProducts, [loadProducts]);
  return {
    products: listedCodes?.length === 0 ? NO_PRODUCTS : products,
    hasFailed,
    load: codes ? loadProducts : loadCodes,
  };
}
