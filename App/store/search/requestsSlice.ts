/*
 * Builds the payloads of the actions that start the search workers. Each function in `requests`
 * takes positional arguments and returns them as named fields, which the workers destructure, so a
 * field must keep the same name on both sides. Callbacks travel in the payload as well, and the
 * worker calls them when it is done. `searchProductList` also interprets its arguments, since two
 * forms of search share it.
 */
import type { Pagination, Product, ProductSearchResult } from '@/services/product/records';
import type { ListingRequest } from '@/services/product/requests';
import type { Autocompletion, BrandRecord, ExclusiveProducts, AddressLocation } from '@/services/product/searchRecords';
import type { GoodsListRequest } from '../product/listSlice';

type OnSuccess<Answer> = (answer: Answer) => void;
/**
 * Receives whatever was thrown, often a plain object, so check its shape before reading it.
 */
type OnFailure = (error?: unknown) => void;

/** One part of a list that combines several searches. */
export interface Section {
  /**
   * Key of the section's entry in `paginations`. Two sections with the same id would overwrite
   * each other there.
   */
  id: string;
  /** An array, or a string with spaces between the codes. */
  codes: string | readonly string[];
  /** From the last answer; absent for the first page. */
  paging?: Pagination | 0;
  /**
   * This is what gets searched. The codes only show whether the section is empty.
   */
  query: string;
}

/** A search by keyword. Its pages are counted from 1. */
export interface KeywordSearch extends Omit<ListingRequest, 'currentPage'> {
  /**
   * Taken as 1 if absent, and ignored on a refresh.
   */
  pageNo?: number;
}

/**
 * The callbacks sit beside the wanted data, so a worker reads `payload.payload` for the data and
 * passes the outer object on as its callbacks.
 */
interface Lookup<Wanted> {
  payload: Wanted;
  onSuccess?: OnSuccess<readonly BrandRecord[]>;
  onFailure?: OnFailure;
}

interface AddressQuery extends Readonly<Record<string, unknown>> {
  term: string;
  /** "en_hk" or "zh_hk" */
  language: string;
}

/** Actions that only start a worker. */
export const requests = {
  /**
   * Searches by a query. With a `KeywordSearch` and a refresh flag as the first arguments, it searches by keyword and
   * fills `goodList`.
   */
  searchProductList: (
    asked: number | KeywordSearch | undefined,
    pageSize?: number | boolean,
    query = '',
    searchProductListSuccess?: OnSuccess<ProductSearchResult>,
    refresh?: boolean,
    /** Further parameters of the search, which override all others. */
    otherQuery?: Readonly<Record<string, unknown>> | null,
    topRanking?: boolean,
    sort?: string | boolean,
    searchProductListFailure?: OnFailure,
    ignoreSort?: boolean,
    filterOOS?: boolean,
  ) => ({
    keywordSearch: typeof asked === 'object' ? asked : undefined,
    currentPage: typeof asked === 'object' ? undefined : asked,
    pageSize: typeof pageSize === 'boolean' ? undefined : pageSize,
    query,
    searchProductListSuccess,
    refresh: typeof pageSize === 'boolean' ? pageSize : refresh,
    otherQuery,
    topRanking,
    ignoreSort,
    filterOOS,
    sort,
    searchProductListFailure,
  }),
  // Here `pageSize` is the length of the whole list, shared by the products and the categories.
  // The flags are positional, and `ignoreSort` comes before `sort`.
  multiSearchProductList: (
    productCodes?: readonly string[] | null,
    categoryCodes?: readonly string[] | null,
    pageSize = 20,
    onSuccess?: (products: readonly Product[], pagination: Pagination | null) => void,
    topRanking?: boolean,
    ignoreSort?: boolean,
    sort?: string | boolean,
    refresh?: boolean,
    filterOOS?: boolean,
    currentPage?: number,
    onFailure?: OnFailure,
  ) => ({
    productCodes,
    categoryCodes,
    pageSize,
    onSuccess,
    topRanking,
    ignoreSort,
    sort,
    refresh,
    filterOOS,
    currentPage,
    onFailure,
  }),
  // Here `pageSize` applies to each section's search, so the combined result may be longer.
  multiSearchVerticalProductList: (
    productCodesInfo: Section | undefined,
    categoryCodesInfo: Section | undefined,
    pageSize = 20,
    onSuccess?: OnSuccess<{
      /**
       * Holds just the products loaded by this call, not those of earlier pages.
       */
      goodsList: readonly Product[];
      /**
       * Has entries for the sections that were searched in this call. Pass each one back as that
       * section's `paging` to get its next page.
       */
      paginations: Readonly<Record<string, Pagination | undefined>>;
    }>,
    onFailure?: OnFailure,
  ) => ({ productCodesInfo, categoryCodesInfo, pageSize, onSuccess, onFailure }),
  // The products are undefined when a filter is only previewed; the answer then comes in
  // `response` alone.
  searchGoodsList: (
    data: GoodsListRequest,
    onSuccess?: (products: readonly Product[] | undefined, response: ProductSearchResult, isFilter?: boolean) => void,
    onFailure?: OnFailure,
  ) => ({ data, onSuccess, onFailure }),
  getProductRecommendation: (params?: object, onSuccess?: OnSuccess<ProductSearchResult>, onFailure?: OnFailure) => ({
    params,
    onSuccess,
    onFailure,
  }),
  getExclusiveProducts: (memberNumber: string, onSuccess?: OnSuccess<ExclusiveProducts>) => ({
    memberNumber,
    onSuccess,
  }),

  getKeywordSuggestion: (params: Readonly<Record<string, unknown>>) => ({ params }),
  getProductSearchKeyword: (
    payload: { text: string; flagshipCode?: string },
    onSuccess?: OnSuccess<Autocompletion>,
    onFailure?: OnFailure,
  ) => ({ payload, onSuccess, onFailure }),
  searchByAssociation: (keywords: string) => ({ keywords }),
  getBrandDirectDetails: (payload: Lookup<{ name: string; fuzzy: boolean }>) => ({ payload }),
  /** Comma-separated codes. */
  getBrandsFromSolr: (payload: Lookup<{ brandCodes: string }>) => ({ payload }),
  // The suggestions go to the store, so there are no callbacks, whereas the detail of one address
  // goes to its caller.
  getSmartAddressSuggestions: (data: AddressQuery) => ({ data }),
  getSmartAddressDetail: (data: AddressQuery, onSuccess?: OnSuccess<AddressLocation>, onFailure?: OnFailure) => ({
    data,
    onSuccess,
    onFailure,
  }),
};
