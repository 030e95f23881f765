import { useEffect, useEffectEvent, useState } from 'react';
import { usePagedList } from '@/components/kit/usePagedList';
import type { Pagination, Product } from '@/services/product/records';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import AppStore from '@/store/AppStore';
import SearchActions from '@/store/search/slice';
import { handleFilterParams } from '@/utils/listing/SearchQueryBuilder';
import { SortType } from '@/utils/listing/SortType';
import { codesInSale, type FlashSaleSlotComponent } from './FlashSaleLandingHelpers';

const PAGE = 10;

const hasNextPage = ({ currentPage = 0, pageSize = PAGE, totalResults = 0 }: Pagination = {}) =>
  (currentPage + 1) * pageSize < totalResults;

const saleCodesOf = (tab: FlashSaleSlotComponent) =>
  codesInSale(tab, AppStore.getState().promotion.flashSaleInfo.products);

/** Large enough to find a tab's product soon, and small enough not to delay the list of products. */
const MAX_GROUP = 16;

/**
 * Usually, the first product is in the sale, so only that one is requested. If many have sold out, larger and larger
 * groups of requests find the next one sooner.
 */
async function hasProductInSale(codes: readonly string[], count = 1): Promise<boolean> {
  if (!codes.length) return false;
  const details = await Promise.all(
    codes.slice(0, count).map((code) => PromotionApi.getFlashSaleGoodsDetail(code).catch(() => ({}))),
  );
  if (details.some((detail) => Object.keys(detail).length > 0)) return true;
  return hasProductInSale(codes.slice(count), Math.min(count * 2, MAX_GROUP));
}

/**
 * The products of the active tab, and which tabs have products in the sale. The products that the tab lists are loaded
 * page by page. If the last of these pages is not full, a single one from the tab's categories follows.
 */
export function useSaleTabs(tabs: readonly FlashSaleSlotComponent[], active: number, lang?: string, hasPrices = true) {
  const [tabsInSale, setTabsInSale] = useState<readonly number[]>([]);
  // Finds the tabs that still have products in the sale. The others are hidden.
  const checkTabs = useEffectEvent(() => {
    for (const [index, tab] of tabs.entries())
      void hasProductInSale(saleCodesOf(tab)).then((isInSale) => isInSale && setTabsInSale((all) => [...all, index]));
  });
  useEffect(() => checkTabs(), [hasPrices]);

  const { refresh, ...list } = usePagedList<Product, Pagination>({
    key: active,
    isPublic: true,
    idOf: (product) => product.code ?? product,
    load(paging, resolve) {
      const tab = tabs[active] ?? {};
      const codes = saleCodesOf(tab).join(' ');
      const categories = (tab.categoryCodes ?? '').split(' ').filter(Boolean);
      const inCategories = handleFilterParams<{ query?: string }>({ categoryArr: categories } as object).query ?? '';
      AppStore.dispatch(
        SearchActions.multiSearchVerticalProductList(
          { id: 'productCodes', codes, paging, query: codes },
          {
            id: 'categoryCodes',
            codes: categories,
            query: inCategories.replace(SortType.Popularity, ''),
          },
          PAGE,
          ({ goodsList, paginations: { productCodes } }) =>
            resolve({ items: goodsList, next: hasNextPage(productCodes) ? productCodes : undefined }),
          () => resolve(),
        ),
      );
    },
  });
  useEffect(refresh, [refresh, lang]);
  // Products that already have a sale price stay, so that the list does not move under a finger.
  const loadPrices = useEffectEvent(() => {
    if (list.items?.every(({ flashSalePrice }) => !flashSalePrice)) refresh();
  });
  useEffect(() => loadPrices(), [hasPrices]);
  return { ...list, tabsInSale };
}
