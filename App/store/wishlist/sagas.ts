import { call, put, select } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import { numbered } from '@/utils/listing/newest';
import { quietly } from '../base/quietly';
import { userId } from '../base/slice';
import { changeCart } from '../cart/changing/changes';
import { refreshCart } from '../cart/loading/loading';
import { conclude, covered } from '../cart/outcomes';
import GoodsActions from '../product/slice';
import type { RootState } from '../reducers';
import WishListActions from './slice';
import type { Workers } from '../watch';

type Action<Name extends keyof typeof WishListActions> = Omit<ReturnType<(typeof WishListActions)[Name]>, 'type'>;

const requests = numbered<'shared'>();

export function* getWishList({ onSuccess, onFailure }: Partial<Action<'getWishList'>>) {
  yield* put(WishListActions.setFetching(true));
  const answer = yield* quietly(function* () {
    return yield* call(WishlistApi.getWishList);
  })();
  if (answer?.success) yield* put(WishListActions.getWishListSuccess(answer.data?.wishlists ?? []));
  else yield* put(WishListActions.getWishListFailure());
  yield* put(WishListActions.setFetching(false));
  Loading.hidden();
  if (answer?.success) onSuccess?.(answer);
  else onFailure?.();
}

export function* getDefaultWishList() {
  yield* put(WishListActions.setFetching(true));
  const answer = yield* quietly(function* () {
    return yield* call(WishlistApi.getDefaultWishList);
  })();
  if (answer?.success) yield* put(WishListActions.getDefaultWishListSuccess(answer.data));
  else yield* put(WishListActions.getWishListFailure());
  yield* put(WishListActions.setFetching(false));
}

const FIRST_PAGE = { currentPage: 0, pageSize: 20, maxNoOfProducts: 100 };

export function* getNotifyMe({ param, refresh }: Action<'getNotifyMe'>) {
  // Whoever says only that something has changed keeps the page that the list's own screen has loaded.
  if (!param) return yield* put(WishListActions.setFetching(false));
  Loading.show(true, true);
  if (param.page === 0) yield* put(WishListActions.setFetching(true));
  yield* quietly(function* () {
    const queryParam = refresh ? { ...param, ...FIRST_PAGE } : param;
    const { data, success } = yield* call(WishlistApi.getNotifyMe, { userId: userId(yield* select()), queryParam });
    if (!success) return;
    const results = data?.results?.map((interest) => ({ ...interest, itemCode: interest.product?.code }));
    if (param.onSuccess) param.onSuccess({ ...data, results });
    else yield* put(WishListActions.getNotifyMeListSuccess(results, data?.pagination));
  })();
  Loading.hidden();
  yield* put(WishListActions.setFetching(false));
}

/** Has the products' pages know which ones the member waits for. */
export const syncGoodsListOutOfStock = quietly(function* () {
  const state = yield* select((all: RootState) => all);
  if (!state.base.isLogin) return;
  const { data, success } = yield* call(WishlistApi.getNotifyMe, { userId: userId(state) });
  if (success && data) yield* put(GoodsActions.updateSubscribeMap(data));
});

/** The list that was opened last is the one on screen. */
export function* getShareWishList({ data: { wishListId, page, pageSize }, onFailure }: Action<'getShareWishList'>) {
  const isNewest = requests.begin('shared');
  const shared = yield* conclude(
    { onFailure: (code) => isNewest() && onFailure?.(code) },
    call(WishlistApi.getShareWishList, wishListId, page, pageSize),
  );
  if (shared && isNewest()) yield* put(WishListActions.getShareWishListSuccess(shared));
}

export const addWishlistEntriesToCart = ({ wishlistCode, onSuccess, onFailure }: Action<'addWishlistEntriesToCart'>) =>
  conclude(
    { onSuccess: () => onSuccess?.(), onFailure },
    changeCart(function* ({ id }) {
      yield* call(WishlistApi.addWishlistEntriesToCart, id, wishlistCode);
      yield* refreshCart();
    }),
  );

export const addProductsToWishlist = ({ payload }: Action<'addProductsToWishlist'>) => {
  const { wishlistCode, productCodeList, ...outcomes } = payload;
  return conclude(
    outcomes,
    covered(
      changeCart(function* ({ user, id }) {
        yield* call(WishlistApi.addProductsToWishlist, user, id, { wishlistCode, productCodeList });
        yield* refreshCart();
      }),
    ),
  );
};

export const workers = {
  addProductsToWishlist,
  getWishList,
  getDefaultWishList,
  getNotifyMe,
  syncGoodsListOutOfStock,
  getShareWishList,
  addWishlistEntriesToCart,
} satisfies Workers<typeof WishListActions>;
