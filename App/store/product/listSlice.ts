import type { CategoryNode } from '@/services/category/records';
import type { Facet, Pagination, Product, ProductSearchResult } from '@/services/product/records';
import type { ListingRequest } from '@/services/product/requests';

/** A list of products, as far as it has been loaded. */
export interface GoodsListEntry {
  /** Each page under its number, from 0. */
  pages: Readonly<Record<number, readonly Product[]>>;
  /** All pages in their order. */
  goodsList: readonly Product[];
  totalCount: number;
  hasMore: boolean;
  /** The page that came last. */
  currentPage: number;
  categoryHierarchyData: Readonly<Record<string, unknown>>;
  facets: readonly Facet[];
  response?: ProductSearchResult;
  /** The last answer without any filter, while a filtered one is shown. */
  orgResponse?: ProductSearchResult;
  isFilter: boolean;
}

/** Where a category is in the menu: level 0 is the top. */
export interface CategoryPlace extends Pick<CategoryNode, 'iconUrl' | 'name' | 'configJson'> {
  level: number;
}

export interface GoodsListRequest extends ListingRequest {
  /** The list that the answer belongs to, where the request does not tell it. */
  goodListCurrentCode?: string;
  /** A filtered answer that is there already. */
  filterResponse?: ProductSearchResult;
  setIsFilterWhenSuccess?: boolean;
  /** Set for a list of best sellers. */
  ranking?: unknown;
  /** The answer takes the place of the search screen's list. */
  refresh?: boolean;
  /** Dispatched when the answer is stored. */
  navigateAction?: { type: string };
}

export const initial = {
  /** By category or promotion; "exclusive" and "all" are lists of neither. */
  categoryCodeToGoodsListMap: {} as Readonly<Record<string, GoodsListEntry | undefined>>,
  /** How often all lists were emptied, because the cart went elsewhere. */
  timesEmptied: 0,
  /** A first page, or a product, is being loaded. */
  fetching: false,
  pageInfo: {} as { currentPage?: number; pageSize?: number; totalCount?: number },
  categoriesMap: {} as Readonly<Record<string, readonly CategoryNode[] | undefined>>,
  categoriesReverseMap: {} as Readonly<Record<string, CategoryPlace | undefined>>,
  categoryImageMap: {} as Readonly<Record<string, CategoryNode | undefined>>,
};
type State = typeof initial;

/** Codes come from addresses, and may be the names of what every object has. */
export const goodsListOf = ({ categoryCodeToGoodsListMap: lists }: State, code: string) =>
  Object.hasOwn(lists, code) ? lists[code] : undefined;

export const setters = {
  fetchingGoodsList: (fetching: boolean) => ({ fetching }),
  getGoodsListFailure: () => ({ fetching: false }),
  clearCategoryImageMap: () => ({ categoryImageMap: {} }),
} satisfies Record<string, (...args: never[]) => Partial<State>>;

export const requests = {
  getGoodsList: (
    data: GoodsListRequest,
    /** Gets the products, the whole answer and whether it is a filtered one. */
    onSuccess?: (products: readonly Product[] | undefined, response: ProductSearchResult, isFilter?: boolean) => void,
    onFailure?: (error: unknown) => void,
  ) => ({ data, onSuccess, onFailure }),
  /** `categoryCode` names the list. */
  getGoodsListSuccess: (
    data: readonly Product[] | undefined,
    pagination: Pagination | undefined,
    categoryCode: string,
    categoryHierarchyData?: Readonly<Record<string, unknown>>,
    facets?: readonly Facet[],
    response?: ProductSearchResult,
    isFilter = false,
  ) => ({ data, pagination, categoryCode, categoryHierarchyData, facets, response, isFilter }),

  resetCategoryCodeToGoodsListMap: () => ({}),

  getCategoriesSuccess: (data: readonly CategoryNode[]) => ({ data }),
  getCategoryImage: (params: { categoryCode: string }) => ({ params }),
  getCategoryImageSuccess: (categoryCode: string, data: CategoryNode | undefined) => ({ categoryCode, data }),
  getCategoryImageFailure: () => ({}),
  getCategoryBannerImage: () => ({}),
  getSubCategoryList: (data: { categoryCode: string; level: number }) => ({ data }),
  getSubCategoryListSuccess: (categoryCode: string, level: number, list: readonly CategoryNode[]) => ({
    categoryCode,
    level,
    list,
  }),
};
