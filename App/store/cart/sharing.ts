import { call, put, type SagaGenerator } from 'typed-redux-saga';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { CartApi } from '@/services/cart/CartApi';
import type { SharedList } from '@/services/cart/records';
import { createLatestGuard } from '@/utils/createLatestGuard';
import { runWithCallbacks, withBlockingLoader } from '../outcomes';
import type { Workers } from '../watch';
import { queueSeveralAdds } from './adding/queueSeparately';
import { ensureCart } from './changing/changes';
import { addServerDefinedProducts } from './changing/updateLines';
import { refreshLines } from './loading/loading';
import CartActions from './slice';

type Action<Name extends keyof typeof CartActions> = Omit<ReturnType<(typeof CartActions)[Name]>, 'type'>;

const shareRequests = createLatestGuard<'list'>();

/** Loads a shared list, or the reason why it cannot be shown. */
export function* getShareList({ id }: Action<'getShareList'>) {
  const isNewest = shareRequests.start('list');
  const result: { list?: Parameters<typeof CartActions.setShareList>[0] } = {};
  const onSuccess = (list: SharedList) => {
    result.list = list;
  };
  const onFailure = (errorCode: string) => {
    result.list = [{ errorCode }];
  };
  yield* runWithCallbacks({ onSuccess, onFailure }, withBlockingLoader(call(CartApi.getShareList, id)));
  if (result.list && isNewest()) yield* put(CartActions.setShareList(result.list));
}

export const addShareListToCart = ({ data: shareId, onSuccess, onFailure }: Action<'addShareListToCart'>) =>
  runWithCallbacks(
    { onSuccess: () => onSuccess?.(), onFailure },
    queueSeveralAdds(function* (cart) {
      yield* addServerDefinedProducts(shareId, cart, () => CartApi.addShareListToCart(cart.user, cart.id, shareId));
      yield* refreshLines();
    }),
  );

export function* addSharingListToWishlist({ data }: Action<'addSharingListToWishlist'>) {
  const saveToWishlist = function* (): SagaGenerator<void> {
    const { user, id } = yield* ensureCart();
    yield* call(CartApi.addSharingListToWishlist, user, id, { data });
  };
  const onSuccess = () =>
    void Toast.show(I18n.t('wishlist.addedToWishlist'), {
      duration: 2000,
      position: Toast.positions.ABOVE_BOTTOMBAR,
    });
  yield* runWithCallbacks({ onSuccess }, withBlockingLoader(saveToWishlist()));
}

export function* createShareList() {
  const shareCart = function* () {
    const { user, id } = yield* ensureCart();
    yield* call(CartApi.createShareList, user, id);
  };
  yield* runWithCallbacks({}, shareCart());
}

export const workers = {
  getShareList,
  addShareListToCart,
  addSharingListToWishlist,
  createShareList,
} satisfies Workers<typeof CartActions>;
