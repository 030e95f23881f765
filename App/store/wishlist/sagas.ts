import { call, put } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import { numbered } from '@/utils/listing/newest';
import { quietly } from '../base/quietly';
import { changeCart } from '../cart/changes';
import { refreshCart } from '../cart/loading';
import { conclude } from '../cart/outcomes';
import WishListActions from './slice';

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
