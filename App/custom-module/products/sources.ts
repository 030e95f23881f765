import type { ShowProducts } from '@/components/product/row/useLatestLoad';
import type { ModuleItem } from '@/services/home/records';
import type { Product } from '@/services/product/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import AppStore from '@/store/AppStore';
import { normalizeSearchResult } from '@/store/product/normalizeSearchResult';
import PromotionActions from '@/store/promotions/slice';
import SearchActions from '@/store/search/slice';

const { dispatch, getState } = AppStore;

/** The path of links to the products that the member has bought before. */
export const BUY_IT_AGAIN_PATH = 'BUYITAGAIN';

/** The products that another module of this home page has already loaded for the same link. */
export function loadedProductsOf(link = '') {
  const { promotion, customModuleStore } = getState();
  return promotion.homePagePromotionGoods[customModuleStore.homePageNumber]?.undefined?.[link];
}

/** Shows null if the server has nothing. Guests have bought nothing, so no request is sent for them. */
export async function showBuyItAgain(show: ShowProducts) {
  const { base, customModuleStore } = getState();
  if (!base.isLogin) return;
  const answer = await WishlistApi.getBuyItAgainList({ currentPage: 0, pageSize: 20 }).catch(() => undefined);
  if (!answer) return;
  const products = answer.data.products ? normalizeSearchResult(answer.data).products : undefined;
  if (show(products ?? null) && products)
    dispatch(
      PromotionActions.setHomePagePromotionGoods(
        products,
        BUY_IT_AGAIN_PATH,
        undefined,
        customModuleStore.homePageNumber,
      ),
    );
}

interface Options {
  hasRanks?: boolean;
  sort?: string;
  /** If off, the shop's usual order takes precedence over that of the codes. */
  keepsOrder?: boolean;
  onFailure?: (error?: unknown) => void;
}
/** The given products first, then others from the given categories, 20 in all. */
export const searchProducts = (
  { productCodes, categoryCodes }: Pick<ModuleItem, 'productCodes' | 'categoryCodes'>,
  onFound: (products: readonly Product[]) => unknown,
  { hasRanks = false, sort, keepsOrder = true, onFailure }: Options = {},
) =>
  dispatch(
    SearchActions.multiSearchProductList(
      productCodes,
      categoryCodes,
      20,
      onFound,
      hasRanks,
      keepsOrder,
      sort,
      undefined,
      true,
      undefined,
      onFailure,
    ),
  );
