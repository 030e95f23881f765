import type { Saga, Task } from 'redux-saga';
import { setLoadingView } from '@/components/loading/Loading';
import { setPopupOpener } from '@/components/popup/Popup';
import { setToastView } from '@/components/toast/Toast';
import { CartApi } from '@/services/cart/CartApi';
import { setLocalErrorMessageList } from '@/services/http/errorMessages';
import AppStore, { isStoreBuilt, setAppStore } from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { createAppStore } from '@/store/createAppStore';
import { wishListApiSlice } from '@/store/queryCaches';
import { reducers } from '@/store/reducers';
import { rootWorker } from '@/store/rootWorker';
import { createSandbox } from '../sandbox/app';
import type { openSandbox } from './sandbox';
import { CHAN, authenticateStore } from './session';

let lastVisit: Task | undefined;
/** Lets the app finish what it is loading. Cancels what it would load again later. */
async function endVisit(shop: ReturnType<typeof openSandbox>) {
  shop.failure = '';
  AppStore.dispatch(BaseActions.setConnection('wifi'));
  // With fake timers, it would wait for ever.
  if (!('clock' in setTimeout)) await shop.finish();
  lastVisit?.cancel();
}

/** Starts a new sandbox for a visitor, guest or member, with these quantities in the cart. */
export async function goShopping(
  shop: ReturnType<typeof openSandbox>,
  { isMember = false, lines = {} }: { isMember?: boolean; lines?: Record<string, number> } = {},
) {
  // The last test's shopper would otherwise load their cart into this one's store.
  if (isStoreBuilt()) await endVisit(shop);
  Object.assign(shop, createSandbox(), { requests: [], failure: '' });
  const { store, runner, task } = createAppStore(reducers, rootWorker, [wishListApiSlice.middleware]);
  lastVisit = task;
  setAppStore(store);
  setLocalErrorMessageList();
  const said: unknown[] = [];
  setToastView({ show: (text) => said.push(text), hide() {} });
  setPopupOpener((_, options) => {
    said.push((options as { content?: unknown }).content);
    options.onOk?.((done) => done?.());
    return { show() {}, hidden() {} };
  });
  const overlay = { isOpen: false };
  setLoadingView({ show: () => (overlay.isOpen = true), hidden: () => (overlay.isOpen = false), pin() {} });

  const cart = () => store.getState().cart;
  const load = () => new Promise<void>((onFinally) => store.dispatch(CartActions.getLatestCart({ onFinally })));
  if (isMember) {
    await authenticateStore(store);
    store.dispatch(BaseActions.setProfileInfo({ uid: CHAN.username }));
  } else store.dispatch(CartActions.setAnonymousGUID((await CartApi.getAnonymousGUID('anonymous', 'en_hk')).guid));
  await load();
  const { code = '', guid = '' } = cart().currentCart;
  const [user, id] = isMember ? ['current', code] : ['anonymous', guid];
  for (const [product, quantity] of Object.entries(lines))
    await CartApi.addBatchProduct(user, id, [{ product: { code: product }, quantity }]);
  await load();
  shop.requests.length = 0;

  /** The requests that change the cart, as "PATCH /entries/batch" with their bodies. */
  const changes = async () =>
    Promise.all(
      shop.requests
        .filter(({ method, url }) => method !== 'GET' && url.includes('/carts/'))
        .map(async (request) => {
          const [, path] = new URL(request.url).pathname.split(/carts\/[^/]+/);
          const body = await request.clone().text();
          return [`${request.method} ${path}`, body.startsWith('{') ? (JSON.parse(body) as unknown) : body] as const;
        }),
    );
  /** Quantities by product code in the server's cart. */
  const held = async () => {
    const { entries = [] } = await CartApi.getCart(user, id, { fields: 'FULL' });
    return Object.fromEntries(entries.map(({ product, quantity }) => [product?.code, quantity]));
  };
  /** Runs a worker until it has finished. */
  const run = (worker: Saga) => runner.run(worker).toPromise();
  return { store, dispatch: store.dispatch, run, cart, said, overlay, changes, held };
}
