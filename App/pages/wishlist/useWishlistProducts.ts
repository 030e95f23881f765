import { useCallback, useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { usePagedList } from '@/components/kit/usePagedList';
import type { FacetValue, Product } from '@/services/product/records';
import type { WishlistSearchResult } from '@/services/wishlist/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import WishListActions from '@/store/wishlist/slice';

const PAGE_SIZE = 100;
const ALL = { page: 0, fields: 'FULL' };

/** The categories and sort options of the whole list, whatever is selected. */
interface Overview {
  total: number;
  categories: readonly FacetValue[];
  sorts: readonly string[];
}

function overviewOf({ result = {} }: WishlistSearchResult): Overview {
  const { products = [], pagination, facets = [], sorts = [] } = result;
  return {
    total: pagination?.totalResults ?? products.length,
    categories: facets.find(({ code }) => code === 'category')?.values ?? [],
    sorts: sorts.flatMap(({ code }) => code ?? []),
  };
}

/** The products of a list, optionally filtered by category. `knownProducts` are shown until they have loaded. */
export function useWishlistProducts(wishlistId: string, knownProducts?: readonly Product[]) {
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const [overviews, setOverviews] = useState<Readonly<Record<string, Overview | undefined>>>({});
  const [chosen, setChosen] = useState<{ wishlistId: string; category?: string }>();
  const [sort, setSort] = useState('');
  const [loaded, setLoaded] = useState({ wishlistId, products: knownProducts });
  const [changes, setChanges] = useState(0);

  const overview = overviews[wishlistId];
  // When a category loses its last product, it is no longer in the overview, which clears the filter.
  const category =
    chosen?.wishlistId === wishlistId ? overview?.categories.find(({ code }) => code === chosen.category) : undefined;
  const query = category?.query?.query?.value ?? '';
  const survey = useCallback(
    (of: string, found: WishlistSearchResult = {}) => setOverviews((all) => ({ ...all, [of]: overviewOf(found) })),
    [],
  );

  const { refresh, ...list } = usePagedList<Product, number>({
    key: [wishlistId, query, sort, lang].join(' '),
    initialItems: loaded.wishlistId === wishlistId ? loaded.products : undefined,
    idOf: ({ code }) => code,
    load(page = 0, resolve) {
      const showPage = (response: WishlistSearchResult = {}) => {
        const { products = [], pagination } = response.result ?? {};
        if (page === 0) setLoaded({ wishlistId, products });
        if (page === 0 && !query) survey(wishlistId, response);
        const isLast = page + 1 >= (pagination?.totalPages ?? 0);
        resolve({ items: products, next: isLast ? undefined : page + 1, total: pagination?.totalResults });
      };
      AppStore.dispatch(
        WishListActions.getWishlistDetailsWithQuery({
          wishlistId,
          ...ALL,
          page,
          pageSize: PAGE_SIZE,
          query,
          sort,
          onSuccess: ({ data }) => showPage(data),
          onFailure: () => resolve(),
        }),
      );
    },
  });
  useEffect(() => {
    if (wishlistId) refresh();
  }, [wishlistId, refresh, changes]);

  /**
   * Call this after a product has been added to or removed from a list: it reloads the products and the category
   * counts.
   */
  const update = useCallback(
    (changedList: string) => {
      setChanges((count) => count + 1);
      WishlistApi.getWishlistDetailsWithQuery({ wishlistId: changedList, ...ALL, pageSize: 1 }).then(
        ({ data }) => survey(changedList, data),
        () => undefined,
      );
    },
    [survey],
  );
  return {
    ...list,
    refresh,
    update,
    overview,
    category: category?.code,
    choose: (code?: string) => setChosen({ wishlistId, category: code }),
    sort,
    setSort,
  };
}
