/*
 * Suggests up to two products to a signed-in member through two chained store actions: the first
 * finds product codes, the second the products for them. The effect starts over when the member
 * number changes, and a flag in each run keeps late answers of an earlier run from replacing newer
 * ones.
 */
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { memberNumberOf } from '@/services/http/headers';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import SearchActions from '@/store/search/slice';

const { dispatch } = AppStore;
const SHOWN = 2;

/** Some of the products, another choice at each visit. */
function draw(products: readonly Product[]) {
  const left = [...products];
  // Each splice shortens the copy, so no position is drawn twice. A single product gives one
  // suggestion, as the second splice finds nothing.
  return Array.from({ length: SHOWN }, () => left.splice(Math.floor(Math.random() * left.length), 1)).flat();
}

/** What the member may like to buy next, after what they have bought before. */
export function useSuggestions() {
  const member = useSelector(({ base }: RootState) => memberNumberOf(base.profileInfo));
  const [suggested, setSuggested] = useState<readonly Product[]>([]);
  useEffect(() => {
    if (!member) return undefined;
    // Belongs to this run of the effect alone; the callbacks below close over it.
    let isNewest = true;
    // Checks the flag again, because the member may have changed while the second search was under
    // way. The draw happens here, once for each answer, so later renders keep the same choice.
    const show = (found: readonly Product[]) => {
      if (isNewest) setSuggested(draw(found));
    };
    dispatch(
      SearchActions.getExclusiveProducts(String(member), ({ products = [] }) => {
        const codes = products.flatMap((one) => (typeof one === 'string' ? one : (one.base_product ?? [])));
        // An outdated run, or one with fewer than two codes, stops here without a second search.
        if (isNewest && codes.length >= SHOWN)
          dispatch(SearchActions.multiSearchProductList(codes, undefined, undefined, show, false, true));
      }),
    );
    // Runs when the member changes or the component unmounts. It cancels no request; it only makes
    // the answers count for nothing.
    return () => void (isNewest = false);
  }, [member]);
  return suggested;
}
