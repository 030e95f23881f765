/*
 * Runs the requests behind the wish list actions. Workers call `WishlistApi` with fields of their
 * action, then put the answer into the store, hand it to the caller's callbacks, or both. Where
 * answers can overtake each other, the shared `requests` guard is asked before the call, and its
 * `isNewest` decides afterwards whether the store may change. Failures either end quietly in
 * `ignoringErrors` or reach `onFailure`. Changes to the lists end with `showLists`, while those to
 * the cart end with `refreshLines`.
 */
import { call, put, select } from 'typed-redux-saga';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Loading } from '@/components/loading/Loading';
import type { Product, ProductSearchResult } from '@/services/product/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import { createLatestGuard } from '@/utils/createLatestGuard';
import { handleFilterParams } from '@/utils/listing/SearchQueryBuilder';
import { ignoringErrors } from '../base/ignoringErrors';
import { userId } from '../base/slice';
import { dropQueuedAdds } from '../cart/adding/addQueue';
import { queueSeveralAdds } from '../cart/adding/queueSeparately';
import { changeCart } from '../cart/changing/changes';
import { addServerDefinedProducts } from '../cart/changing/updateLines';
import { refreshLines } from '../cart/loading/loading';
import { setFilterCacheByFacets } from '../filters/sagas';
import { runWithCallbacks, withBlockingLoader, toUserFacingError } from '../outcomes';
import GoodsActions from '../product/slice';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import WishListActions from './slice';

/**
 * The fields of an action without its `type`, derived from the creator: `Action<'deleteWishlist'>`
 * is `{ wishListId: string }`. Renaming a field in the slice therefore breaks the worker at
 * compile time.
 */
type Action<Name extends keyof typeof WishListActions> = Omit<ReturnType<(typeof WishListActions)[Name]>, 'type'>;

/**
 * What a request is for. Of two requests for the same purpose, the newer one's answer counts, even if it arrives first.
 */
const requests = createLatestGuard<'lists' | 'products' | 'shared' | 'awaited' | 'bought' | 'boughtLast'>();

export function* getWishList({ onSuccess, onFailure }: Partial<Action<'getWishList'>>) {
  const isNewest = requests.start('lists');
  yield* put(WishListActions.setFetching(true));
  const answer = yield* ignoringErrors(function* () {
    return yield* call(WishlistApi.getWishList);
  })();
  // `showLists` starts the same purpose, so a reload after a change also outdates this answer.
  // Only the store is guarded: the callbacks below still tell each caller how its own request
  // ended.
  if (isNewest()) {
    if (answer) yield* put(WishListActions.getWishListSuccess(answer.data.wishlists ?? []));
    else yield* put(WishListActions.getWishListFailure());
  }
  yield* put(WishListActions.setFetching(false));
  Loading.hidden();
  if (answer) onSuccess?.(answer);
  else onFailure?.();
}

export function* getDefaultWishList() {
  yield* put(WishListActions.setFetching(true));
  const answer = yield* ignoringErrors(function* () {
    return yield* call(WishlistApi.getDefaultWishList);
  })();
  // An answer without a code counts as a failure, since lists are used by their code. The reducer
  // then sets `isDefaultListMissing`.
  if (answer?.data?.code) yield* put(WishListActions.getDefaultWishListSuccess(answer.data));
  else yield* put(WishListActions.getDefaultWishListFailure());
  yield* put(WishListActions.setFetching(false));
  Loading.hidden();
}

/**
 * Spread after the caller's values, so it wins: a refresh with `{ page: 0 }` asks for `{ page: 0,
 * currentPage: 0, pageSize: 20, maxNoOfProducts: 100 }`.
 */
const FIRST_PAGE = { currentPage: 0, pageSize: 20, maxNoOfProducts: 100 };

export function* getNotifyMe({ param, refresh }: Action<'getNotifyMe'>) {
  // Without `param` nothing is requested, and the loaded page stays.
  if (!param) return yield* put(WishListActions.setFetching(false));
  Loading.show(true, true);
  if (param.page === 0) yield* put(WishListActions.setFetching(true));
  yield* ignoringErrors(function* () {
    const queryParam = refresh ? { ...param, ...FIRST_PAGE } : param;
    // Only a refresh meant for the store starts a new request. Further pages and calls with
    // `onSuccess` merely continue, so they do not outdate a list that is still loading.
    const isNewest = requests[refresh && !param.onSuccess ? 'start' : 'continue']('awaited');
    const { data } = yield* call(WishlistApi.getNotifyMe, { userId: userId(yield* select()), queryParam });
    const results = data?.results?.map((interest) => ({ ...interest, itemCode: interest.product?.code }));
    // A caller with `onSuccess` gets the answer even if it is outdated, and the store keeps its
    // list.
    if (param.onSuccess) param.onSuccess({ ...data, results });
    else if (isNewest()) yield* put(WishListActions.getNotifyMeListSuccess(results, data?.pagination));
  })();
  // Reached after a failed request too, because the errors end in the block above. Otherwise the
  // overlay would stay open.
  Loading.hidden();
  yield* put(WishListActions.setFetching(false));
}

/** Loads the member's stock alarms, which the product pages show. */
export const syncGoodsListOutOfStock = ignoringErrors(function* () {
  const state = yield* select((all: RootState) => all);
  // Alarms belong to a member, so nothing is requested for a guest and the known map stays.
  if (!state.base.isLogin) return;
  const { data } = yield* call(WishlistApi.getNotifyMe, { userId: userId(state) });
  if (data) yield* put(GoodsActions.updateSubscribeMap(data));
});

/** Only the list that was opened last is shown, so older answers are dropped. */
export function* getShareWishList({ data: { wishListId, page, pageSize }, onFailure }: Action<'getShareWishList'>) {
  const isNewest = requests.start('shared');
  // The error is guarded like the answer, so a failed older link cannot report itself over the
  // list opened after it.
  const sharedList = yield* runWithCallbacks(
    { onFailure: (code) => isNewest() && onFailure?.(code) },
    call(WishlistApi.getShareWishList, wishListId, page, pageSize),
  );
  if (sharedList && isNewest()) yield* put(WishListActions.getShareWishListSuccess(sharedList));
}

export const addWishlistEntriesToCart = ({ wishlistCode, onSuccess, onFailure }: Action<'addWishlistEntriesToCart'>) =>
  runWithCallbacks(
    { onSuccess: () => onSuccess?.(), onFailure, onFinally: Loading.hidden },
    queueSeveralAdds(function* (cart) {
      yield* addServerDefinedProducts(wishlistCode, cart, () =>
        WishlistApi.addWishlistEntriesToCart(cart.id, wishlistCode),
      );
      // The server chooses the lines that are added, so they are known here only after loading the
      // cart again.
      yield* refreshLines();
    }),
  );

export const getSelectedWishListItems = ignoringErrors(function* (action: Action<'getSelectedWishListItems'>) {
  const { wishlistCode, page, pageSize, isDelete, isMoved, onSuccess } = action;
  // Page 0 opens a list, and later pages belong to it. If page 1 of one list is still loading when
  // another is opened, its answer is dropped instead of being appended to the wrong products.
  const isNewest = page > 0 ? requests.continue('products') : requests.start('products');
  const { data } = yield* call(WishlistApi.getSelectedWishListItems, { wishlistCode, page, pageSize });
  // Comes before the check, so the caller gets its entries even if the store no longer wants them.
  onSuccess?.(data?.entries);
  if (!isNewest()) return;
  if (isDelete) yield* put(WishListActions.deleteWishlistItem(true));
  if (isMoved) yield* put(WishListActions.moveWishlistItem(true));
  yield* put(WishListActions.getSelectedWishListItemsSuccess(data));
  // Keeps the products of all loaded pages, whereas the action before it stores just this page.
  // With `totalPages` 3, page 1 is appended and page 0 replaces what was there.
  yield* put(WishListActions.updateWishListMap(data));
});

export function* getWishlistDetailsWithQuery({ payload }: Action<'getWishlistDetailsWithQuery'>) {
  // The callbacks are taken out so that only the search itself is sent.
  const { onSuccess, onFailure, ...search } = payload;
  const sort = search.sort === 'recentAdded' ? '' : search.sort;
  try {
    const answer = yield* withBlockingLoader(call(WishlistApi.getWishlistDetailsWithQuery, { ...search, sort }));
    onSuccess?.(answer);
  } catch (error) {
    onFailure?.(toUserFacingError(error));
  }
}

/** Reloads the lists after a change; `code` is that of a new list. */
function* showLists(code?: string) {
  // Outdates a `getWishList` still under way, whose answer may date from before the change. Errors
  // are left to the calling worker, and the store then keeps its lists.
  const isNewest = requests.start('lists');
  const { data } = yield* call(WishlistApi.getWishList);
  if (isNewest()) yield* put(WishListActions.createWishlistSuccess(data.wishlists));
  if (!code) return;
  UxcamEvents.newWishlistEvent();
  // The privacy is read from the reloaded lists, as only the code of the new one is passed in. A
  // list without `isPrivate` is reported as public.
  const isPrivate = data.wishlists?.find((list) => list.code === code)?.isPrivate;
  UxcamEvents.wishlistPrivacyEvent({ privacy: isPrivate ? 'Private' : 'Public' });
}

export const createWishlist = ignoringErrors(function* ({ wishlistName }: Action<'createWishlist'>) {
  const { code } = yield* call(WishlistApi.createWishlist, wishlistName);
  yield* showLists(code);
});

export const deleteWishlist = ignoringErrors(function* ({ wishListId }: Action<'deleteWishlist'>) {
  yield* withBlockingLoader(call(WishlistApi.deleteWishlist, wishListId));
  // Removes the list at once, by its `pk`, so it is gone even if the reload after it fails. A
  // refused deletion never gets here.
  yield* put(WishListActions.deleteWishlistSuccess(wishListId));
  yield* showLists();
});

export const addItemToWishlist = ignoringErrors(function* ({ data: entry }: Action<'addItemToWishlist'>) {
  const { data } = yield* call(WishlistApi.addItemToWishlist, entry);
  const { name, price } = data?.product ?? {};
  UxcamEvents.addToWishlistEvent({ productName: name, price: price?.value });
  yield* showLists();
});

export const createProductInterest = ignoringErrors(function* ({ pCode }: Action<'createProductInterest'>) {
  try {
    yield* call(WishlistApi.createProductInterest, userId(yield* select()), pCode);
    // Reached only once the server has accepted the alarm, so refused ones are not counted.
    NexoClient.postNexoAddProductFromNotifyEvent({ code: pCode });
  } finally {
    // The screen that dispatches this has opened the loading overlay.
    Loading.hidden();
  }
});

export const deleteProductInterest = ignoringErrors(function* ({ productCode }: Action<'deleteProductInterest'>) {
  const request = { userId: userId(yield* select()), productCode };
  yield* withBlockingLoader(call(WishlistApi.removeItemFromProductInterest, request));
  // The reducer compares this code with the `baseProduct` of the entries in `wishlistGoodList`, so
  // the code of a variant would remove nothing there.
  yield* put(WishListActions.deleteProductInterestSuccess(productCode));
});

/**
 * Without products the result is undefined, which the action creators replace with an empty list.
 */
const withItemCodes = (products?: readonly Product[]) =>
  products?.map((product) => ({ ...product, itemCode: product.code }));
/**
 * Renames the pagination for the store: `{ currentPage: 0, pageSize: 20, totalResults: 45 }`
 * becomes `{ page: 0, pageSize: 20, totalCount: 45 }`.
 */
const pageInfoOf = ({ pagination }: ProductSearchResult) => ({
  page: pagination?.currentPage,
  pageSize: pagination?.pageSize,
  totalCount: pagination?.totalResults,
});

export function* getBuyItAgain() {
  // Has a purpose of its own, so the short list and the full one do not outdate each other.
  const isNewest = requests.start('boughtLast');
  yield* put(WishListActions.setFetching(true));
  yield* ignoringErrors(function* () {
    const { data = {} } = yield* call(WishlistApi.getBuyItAgain, userId(yield* select()));
    if (isNewest()) yield* put(WishListActions.getBuyItAgainSuccess(withItemCodes(data.products), pageInfoOf(data)));
  })();
  yield* put(WishListActions.setFetching(false));
  Loading.hidden();
}

/**
 * Overrides the caller's paging on a refresh, which thus loads up to 100 products from the start
 * in one request.
 */
const BOUGHT_AT_ONCE = { currentPage: 0, pageSize: 100, maxNoOfProducts: 100 };

export function* getBuyItAgainList({ param, refresh = false, onSuccess }: Action<'getBuyItAgainList'>) {
  // The preview of a filter must not replace the list.
  const isNewest = requests[refresh && !param.isFilter ? 'start' : 'continue']('bought');
  yield* put(WishListActions.setFetching(true));
  yield* ignoringErrors(function* () {
    const searchParams = handleFilterParams(refresh ? { ...param, ...BOUGHT_AT_ONCE } : param);
    const { data } = yield* call(WishlistApi.getBuyItAgainList, searchParams);
    const products = withItemCodes(data.products);
    onSuccess?.(data);
    // Leaves only the inner generator, so the loading states below are still reset.
    if (!isNewest()) return;
    // A refresh replaces the stored list, and any other page is appended to it. A filter preview
    // skips this and updates only the facets.
    if (!param.isFilter) yield* put(WishListActions.setBuyItAgainList(products, pageInfoOf(data), refresh, data));
    if (data.facets?.length) yield* setFilterCacheByFacets(data.facets);
  })();
  yield* put(WishListActions.setFetching(false));
  Loading.hidden();
}

export function* addProductsToWishlist({ payload }: Action<'addProductsToWishlist'>) {
  const { wishlistCode, productCodeList, ...outcomes } = payload;
  // Pending adds would bring the moved products back.
  yield* dropQueuedAdds(productCodeList.productCodes);
  // The reload is part of the change, so the blocking loader stays until the cart shows which
  // products have left it.
  const moveItems = changeCart(function* ({ user, id }) {
    yield* call(WishlistApi.addProductsToWishlist, user, id, { wishlistCode, productCodeList });
    yield* refreshLines();
  });
  yield* runWithCallbacks(outcomes, withBlockingLoader(moveItems));
}

/**
 * `satisfies` checks the workers against the action creators but keeps their own exact types.
 */
export const workers = {
  getSelectedWishListItems,
  getWishlistDetailsWithQuery,
  createWishlist,
  deleteWishlist,
  addItemToWishlist,
  createProductInterest,
  deleteProductInterest,
  getBuyItAgain,
  getBuyItAgainList,
  addProductsToWishlist,
  getWishList,
  getDefaultWishList,
  getNotifyMe,
  syncGoodsListOutOfStock,
  getShareWishList,
  addWishlistEntriesToCart,
} satisfies Workers<typeof WishListActions>;
