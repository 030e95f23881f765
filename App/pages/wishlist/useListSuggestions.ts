/*
 * Picks two products to suggest to a member. The member number leads to a set of product codes,
 * the codes to the products, and a random draw to the two that are shown. Both searches are store
 * actions with a callback, which ask turns into promises so that they can be awaited in turn.
 */
import { useSelector } from 'react-redux';
import { useAnswer } from '@/components/kit/useAnswer';
import { memberNumberOf } from '@/services/http/headers';
import type { Product } from '@/services/product/records';
import type { ExclusiveProducts } from '@/services/product/searchRecords';
import { ask } from '@/store/ask';
import type { RootState } from '@/store/reducers';
import SearchActions from '@/store/search/slice';

/**
 * One shared array, so that a component without suggestions gets the same reference at every
 * render.
 */
const none: readonly Product[] = [];
const SHOWN = 2;

/** Some of the products, another choice at each visit. */
function draw(products: readonly Product[]) {
  // A copy, because splice below removes items from the array it works on.
  const left = [...products];
  // Draws without repetition: from five products the first index is 0 to 4, the second 0 to 3
  // among those left. If the array runs empty, splice returns an empty array, which flat removes.
  return Array.from({ length: SHOWN }, () => left.splice(Math.floor(Math.random() * left.length), 1)).flat();
}

/** What the member may like to buy next, after what they have bought before. */
export function useListSuggestions() {
  const member = useSelector(({ base }: RootState) => memberNumberOf(base.profileInfo));
  const { answer } = useAnswer({
    key: member ? String(member) : undefined,
    async ask() {
      const { products = [] } = await ask<ExclusiveProducts>((resolve) =>
        SearchActions.getExclusiveProducts(String(member), resolve),
      );
      // An entry is either a code itself or an object whose base_product supplies the code; an
      // object without one is dropped.
      const codes = products.flatMap((one) => (typeof one === 'string' ? one : (one.base_product ?? [])));
      // Too few codes to fill the places, so the second search is spared.
      if (codes.length < SHOWN) return none;
      return draw(
        await ask<readonly Product[]>((resolve) =>
          SearchActions.multiSearchProductList(codes, undefined, undefined, resolve, false, true),
        ),
      );
    },
  });
  return answer ?? none;
}
