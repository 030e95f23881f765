import type { CategoryNode } from '@/services/category/records';
import type { Facet, Pagination, Product, ProductSearchResult } from '@/services/product/records';
import type { ListingRequest } from '@/services/product/requests';

/** A product list, as far as it has been loaded. */
export interface GoodsListEntry {
  /** Pages by number, starting at 0. */
  pages: Readonly<Record<number, readonly Product[]>>;
  /** The products of all pages, in order. */
  goodsList: readonly Product[];
  totalCount: number;
  hasMore: boolean;
  /** The page that was loaded last. */
  currentPage: number;
  categoryHierarchyData: Readonly<Record<string, unknown>>;
  facets: readonly Facet[];
  response?: ProductSearchResult;
  /** The last answer without any filter, while a filtered one is shown. */
  orgResponse?: ProductSearchResult;
  isFilter: boolean;
}

/** A category's position in the menu: level 0 is the top. */
export interface CategoryPosition extends Pick<CategoryNode, 'iconUrl' | 'name' | 'configJson'> {
  level: number;
}

export interface GoodsListRequest extends ListingRequest {
  /** The list's key in the store. Defaults to the category or promotion code. */
  goodListCurrentCode?: string;
  /** A filtered answer that has already been loaded. */
  filterResponse?: ProductSearchResult;
  setIsFilterWhenSuccess?: boolean;
  /** Set for a list of best sellers. */
  ranking?: unknown;
  /** The answer replaces the search screen's list. */
  refresh?: boolean;
  /** Dispatched once the answer has been stored. */
  navigateAction?: { type: string };
}

export const initial = {
  /** Lists by `goodListCurrentCode`, or by category or promotion code; "exclusive" and "all" are lists without one. */
  categoryCodeToGoodsListMap: {} as Readonly<Record<string, GoodsListEntry | undefined>>,
  /** How often all lists have been cleared, for example because the cart's destination changed. */
  timesEmptied: 0,
  /** A first page, or a product, is being loaded. */
  fetching: false,
  pageInfo: {} as { currentPage?: number; pageSize?: number; totalCount?: number },
  categoriesMap: {} as Readonly<Record<string, readonly CategoryNode[] | undefined>>,
  categoriesReverseMap: {} as Readonly<Record<string, CategoryPosition | undefined>>,
  categoryImageMap: {} as Readonly<Record<string, CategoryNode | undefined>>,
};
type State = typeof initial;

/** Codes come from URLs, and may equal an inherited property, such as "constructor". */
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
    /** Gets the products, the whole answer, and whether it is filtered. */
    onSuccess?: (products: readonly Product[] | undefined, response: ProductSearchResult, isFilter?: boolean) => void,
    onFailure?: (error: unknown) => void,
  ) => ({ data, onSuccess, onFailure }),
  /** `categoryCode` identifies the list. */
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
