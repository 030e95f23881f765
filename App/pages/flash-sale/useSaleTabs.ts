import { useEffect, useEffectEvent, useState } from 'react';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import type { FlashSaleDetail } from '@/services/promotions/records';
import type { Pagination, Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import SearchActions from '@/store/search/slice';
import { numbered } from '@/utils/listing/newest';
import { handleFilterParams } from '@/utils/listing/SearchQueryBuilder';
import { SortType } from '@/utils/listing/SortType';
import { codesInSale, type FlashSaleSlotComponent } from './FlashSaleLandingHelpers';

interface FlashSaleTabState {
  /** Absent until the first answer. */
  goodsList?: readonly Product[];
  flashSaleDetailList: readonly FlashSaleDetail[];
  productPaging?: Pagination;
  categoryPaging?: Pagination;
  /** The last request found no further page. */
  isComplete?: boolean;
  /** The last request did not arrive. */
  hasFailed?: boolean;
}

const PAGE = 10;
const empty: FlashSaleTabState = { flashSaleDetailList: [] };

/** Whether there may be more behind a page; whoever is beyond the first finds out by asking. */
const goesOn = ({ currentPage = 0, pageSize = PAGE, totalResults = 0 }: Pagination = {}) =>
  currentPage > 0 || pageSize < totalResults;

/** What each tab of the sale shows, as far as it has been loaded. */
export function useSaleTabs(tabs: readonly FlashSaleSlotComponent[], active: number, lang?: string) {
  const [states, setStates] = useState<readonly FlashSaleTabState[]>(() => tabs.map(() => empty));
  const [loads] = useState(() => numbered<number>());
  const change = (tab: number, changed: (state: FlashSaleTabState) => Partial<FlashSaleTabState>) =>
    setStates((all) => all.map((state, index) => (index === tab ? { ...state, ...changed(state) } : state)));
  const inSale = (tab: FlashSaleSlotComponent) =>
    codesInSale(tab, AppStore.getState().promotion.flashSaleInfo.products);

  // A tab whose products have all left the sale loses its label.
  const checkTabs = useEffectEvent(() => {
    for (const [tab, component] of tabs.entries())
      for (const code of inSale(component))
        PromotionApi.getFlashSaleGoodsDetail(code).then(
          (detail) => {
            if (Object.keys(detail).length > 0)
              change(tab, ({ flashSaleDetailList }) => ({ flashSaleDetailList: [...flashSaleDetailList, detail] }));
          },
          () => undefined,
        );
  });
  useEffect(() => checkTabs(), []);

  const load = (isRefresh: boolean) => {
    const tab = tabs[active];
    const state = states[active];
    if (!tab || !state) return;
    const isNewest = isRefresh ? loads.begin(active) : undefined;
    // A further page goes on with the list that it was asked for, and once.
    const isWanted = ({ goodsList }: FlashSaleTabState) => (isNewest ? isNewest() : goodsList === state.goodsList);
    const codes = inSale(tab).join(' ');
    const categories = (tab.categoryCodes ?? '').split(' ').filter(Boolean);
    const inCategories = handleFilterParams<{ query?: string }>({ categoryArr: categories } as object).query ?? '';
    AppStore.dispatch(
      SearchActions.multiSearchVerticalProductList(
        { id: 'productCodes', codes, paging: isRefresh ? 0 : state.productPaging, query: codes },
        {
          id: 'categoryCodes',
          codes: categories,
          paging: isRefresh ? 0 : state.categoryPaging,
          query: inCategories.replace(SortType.Popularity, ''),
        },
        PAGE,
        ({ goodsList, paginations }) =>
          change(active, (before) => {
            if (!isWanted(before)) return {};
            const { productPaging, categoryPaging } = isRefresh ? empty : before;
            return {
              hasFailed: false,
              isComplete: Object.keys(paginations).length === 0,
              goodsList: isRefresh ? goodsList : [...(before.goodsList ?? []), ...goodsList],
              // What was not asked this time stays where it was.
              productPaging: paginations.productCodes ?? productPaging,
              categoryPaging: paginations.categoryCodes ?? categoryPaging,
            };
          }),
        () => change(active, (before) => (isWanted(before) ? { hasFailed: true } : {})),
      ),
    );
  };
  const refresh = useEffectEvent(() => load(true));
  useEffect(() => refresh(), [active, lang]);

  const { goodsList, productPaging, categoryPaging, isComplete, hasFailed } = states[active] ?? empty;
  const hasMore = !isComplete && (goesOn(productPaging) || goesOn(categoryPaging));
  return {
    states,
    goodsList,
    hasMore,
    hasFailed,
    loadMore: () => {
      if (goodsList && !hasMore) return;
      change(active, () => ({ hasFailed: false }));
      load(!goodsList);
    },
  };
}
