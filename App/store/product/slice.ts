/*
 * Joins the list and detail parts into one product state with one set of actions and one reducer.
 * Plain setters go through generic merge handlers, while changes that depend on the former state
 * have handlers here. Lists are stored by category code. Details and stock alerts are stored by
 * the code that stripBpPrefix returns, so readers must strip the prefix as well.
 */
import type { CategoryNode } from '@/services/category/records';
import type { Product } from '@/services/product/records';
import { stripBpPrefix } from '@/utils/cart/ids';
import { defineActions, mergeHandlers, unchanged } from '../defineActions';
import * as detail from './detailSlice';
import * as lists from './listSlice';

export type { GoodsListEntry, GoodsListRequest } from './listSlice';

export const INITIAL_STATE = { ...lists.initial, ...detail.initial };
export type GoodsState = typeof INITIAL_STATE;

const setters = { ...lists.setters, ...detail.setters };
const { creators, types, reducerOf } = defineActions({ ...setters, ...lists.requests, ...detail.requests });
export default creators;
export const GoodsTypes = types;

type Action<Name extends keyof typeof creators> = ReturnType<(typeof creators)[Name]>;

/** A product that has moved to the next page between two requests arrives twice. */
const withoutDuplicates = (products: readonly Product[]) => [
  ...new Map(products.map((product) => [product.code ?? product, product])).values(),
];

/** Adds a page to its list. Page 0 starts a new list. */
function getGoodsListSuccess(state: GoodsState, action: Action<'getGoodsListSuccess'>): GoodsState {
  const { data = [], pagination, categoryCode, categoryHierarchyData = {}, facets = [], response, isFilter } = action;
  // A page without pagination cannot be placed in the list, so the state stays as it is, fetching
  // included.
  if (!pagination) return state;
  const previousList = lists.goodsListOf(state, categoryCode);
  const { currentPage = 0, pageSize = 0, totalResults } = pagination;
  const totalCount = pagination.totalCount ?? totalResults ?? 0;
  // A repeated page replaces its earlier version: with pages 0 and 1 stored, a new page 1 leaves
  // page 0 untouched.
  const pages = { ...(currentPage === 0 ? {} : previousList?.pages), [currentPage]: data };
  // With a pageSize of 20 and 45 products, page 1 gives 40 < 45, so there are more, and page 2
  // gives 60, so there are none. A duplicate keeps its first place but takes the later data, and a
  // product without a code is its own key. The first filtered answer saves the previous response
  // as orgResponse, further filtered ones carry it along, and an unfiltered one drops it.
  const entry: lists.GoodsListEntry = {
    pages,
    // Integer keys of an object are always in ascending order.
    goodsList: currentPage === 0 ? data : withoutDuplicates(Object.values(pages).flat()),
    totalCount,
    hasMore: (currentPage + 1) * pageSize < totalCount,
    currentPage,
    categoryHierarchyData,
    facets,
    response,
    orgResponse: isFilter ? (previousList?.orgResponse ?? previousList?.response) : undefined,
    isFilter,
  };
  // fetching and pageInfo are shared by all categories, so pageInfo describes the page that was
  // stored last.
  return {
    ...state,
    categoryCodeToGoodsListMap: { ...state.categoryCodeToGoodsListMap, [categoryCode]: entry },
    fetching: false,
    pageInfo: { currentPage, pageSize, totalCount: totalResults },
  };
}

/**
 * The counter changes with every emptying, even when the map was already empty.
 */
const emptyLists = (state: GoodsState): GoodsState => ({
  ...state,
  categoryCodeToGoodsListMap: {},
  timesEmptied: state.timesEmptied + 1,
});

/**
 * Levels 0 to 3 of the tree are read. Deeper categories appear only as children of level 3.
 */
const LEVELS = 4;
const childrenOf = ({ subCategoryList }: CategoryNode) => subCategoryList ?? [];

/** Stores every category of the menu by its code, with its subcategories and its position. */
function getCategoriesSuccess(state: GoodsState, { data }: Action<'getCategoriesSuccess'>): GoodsState {
  // An empty or malformed answer keeps the menu that was loaded before.
  if (!Array.isArray(data) || data.length === 0) return state;
  const categoriesMap: Record<string, readonly CategoryNode[]> = {};
  const categoriesReverseMap: Record<string, lists.CategoryPosition> = {};
  let nodes = data;
  // Goes through the tree level by level, with nodes holding one whole level at a time. A category
  // without children gets an empty list, and a code that occurs twice keeps its last, deepest
  // entry.
  for (let level = 0; level < LEVELS; level += 1) {
    for (const node of nodes) {
      const { categoryCode = '', iconUrl, name, configJson } = node;
      categoriesMap[categoryCode] = childrenOf(node);
      categoriesReverseMap[categoryCode] = { level, iconUrl, name, configJson };
    }
    nodes = nodes.flatMap(childrenOf);
  }
  return { ...state, categoriesMap, categoriesReverseMap };
}

function getGoodsDetailSuccess(state: GoodsState, { record, itemCode }: Action<'getGoodsDetailSuccess'>): GoodsState {
  const code = stripBpPrefix(itemCode);
  // If product A and then B are requested, a late answer for A is still stored by its code but
  // does not replace defaultDetail. Without an earlier request any record is accepted.
  const isWanted = !state.requestedDetail || state.requestedDetail === code;
  return {
    ...state,
    defaultDetail: isWanted ? record : state.defaultDetail,
    itemCodeToDetailMap: { ...state.itemCodeToDetailMap, [code]: record },
    goodsDetailList: [...state.goodsDetailList.filter((one) => one.code !== record.code), record],
  };
}

export const reducer = reducerOf(INITIAL_STATE, {
  ...mergeHandlers(setters),

  // Lists and stock alerts are dropped together when the member changes. The category maps stay.
  MEMBER_LEFT: (state) => ({ ...emptyLists(state), subscribeMap: {} }),

  GET_GOODS_LIST_SUCCESS: getGoodsListSuccess,
  RESET_CATEGORY_CODE_TO_GOODS_LIST_MAP: emptyLists,
  GET_CATEGORIES_SUCCESS: getCategoriesSuccess,
  GET_CATEGORY_IMAGE_SUCCESS: (state, { categoryCode, data }) => ({
    ...state,
    categoryImageMap: { ...state.categoryImageMap, [categoryCode]: data },
  }),
  GET_SUB_CATEGORY_LIST_SUCCESS: (state, { categoryCode, list }) => ({
    ...state,
    categoriesMap: { ...state.categoriesMap, [categoryCode]: list },
  }),

  GET_CATEGORY_IMAGE_FAILURE: unchanged,
  GET_CATEGORY_BANNER_IMAGE: unchanged,
  ADD_GOODS_DETAIL_REVIEWS_SUCCESS: unchanged,

  // Must be dispatched before the answer arrives, because getGoodsDetailSuccess compares the
  // answer with this code.
  GET_GOODS_DETAIL: (state, { itemCode }) => ({ ...state, requestedDetail: stripBpPrefix(itemCode) }),
  GET_GOODS_DETAIL_SUCCESS: getGoodsDetailSuccess,
  // Replaces the whole map, so a product that is not in the list loses its mark. The next handler
  // changes a single product.
  UPDATE_SUBSCRIBE_MAP: (state, { list }) => ({
    ...state,
    subscribeMap: Object.fromEntries(detail.stockAlertCodes(list).map((code) => [stripBpPrefix(code), 1])),
  }),
  UPDATE_STOCK_ALARM_SUCCESS: (state, { code, mark }) => ({
    ...state,
    subscribeMap: { ...state.subscribeMap, [stripBpPrefix(code)]: mark },
  }),
});
