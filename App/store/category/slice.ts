import type { CategoryNode, CategoryTitle } from '@/services/category/records';
import type { ApiResult } from '@/services/http/options';
import { defineActions, mergeHandlers, unchanged } from '../defineActions';

export type LoadStatus = 'loading' | 'error' | 'done';

export interface CategoryState {
  /** The category menu; absent until it has loaded once. */
  categories?: readonly CategoryNode[];
  status: LoadStatus;
  /** The categories with products for express delivery. */
  expressCategories?: readonly CategoryNode[];
  expressStatus: LoadStatus;
  /** Menu index of the category whose home page tab is selected, or -1 if the menu doesn't have it. */
  categoryPageNumber: number;
  offset: number;
  categoriesInfo?: ApiResult<CategoryTitle>;
  /** The category that was last opened from the menu. */
  currentViewedCategory: string;
}
export const INITIAL_STATE: CategoryState = {
  status: 'loading',
  expressStatus: 'loading',
  categoryPageNumber: 0,
  offset: 0,
  currentViewedCategory: '',
};

const setters = {
  setStatus: (status: LoadStatus) => ({ status }),
  setExpressStatus: (expressStatus: LoadStatus) => ({ expressStatus }),
  setCategories: (categories: readonly CategoryNode[]) => ({ status: 'done' as const, categories }),
  setExpressCategories: (expressCategories: readonly CategoryNode[]) => ({
    expressStatus: 'done' as const,
    expressCategories,
  }),
  setCurrentContentOffset: (offset: number) => ({ offset }),
  getCategoriesTitleSuccess: (categoriesInfo: ApiResult<CategoryTitle>) => ({ categoriesInfo }),
  setCurrentViewedCategory: (currentViewedCategory: string) => ({ currentViewedCategory }),
} satisfies Record<string, (...args: never[]) => Partial<CategoryState>>;

const { creators, types, reducerOf } = defineActions({
  ...setters,
  /** Loads the menu unless it has been loaded already; `refresh` always reloads it. */
  getCategories: (refresh = false) => ({ refresh }),
  /** Like `getCategories`, for products that the cart's store can deliver by express. */
  getExpressCategories: (refresh = false) => ({ refresh }),
  setCategoryPageNumber: (categoryPageNumber: number, categoryCode?: string) => ({ categoryPageNumber, categoryCode }),
  getCategoriesTitle: (params: string | number) => ({ params }),
  getCurrentViewedCategory: (params: string) => ({ params }),
});
export default creators;
export const CategoryTypes = types;

export const reducer = reducerOf(INITIAL_STATE, {
  ...mergeHandlers(setters),
  MEMBER_LEFT: unchanged,
  SET_CATEGORY_PAGE_NUMBER: (state, { categoryPageNumber }) =>
    categoryPageNumber === state.categoryPageNumber ? state : { ...state, categoryPageNumber },
});
