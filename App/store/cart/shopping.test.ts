import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { batchAddProduct } from '@/components/cart/batchAddProduct';
import { Popup } from '@/components/popup/Popup';
import { CartApi } from '@/services/cart/CartApi';
import type { CartModifications } from '@/services/cart/records';
import { http } from '@/services/http/ApiClient';
import { queue_batchRemove } from '@/utils/cart/removals';
import { openSandbox } from '../../../tests/sandbox';
import { CHAN, logIn } from '../../../tests/session';
import { setAppStore } from '../AppStore';
import BaseActions from '../base/slice';
import { createAppStore } from '../createAppStore';
import { reducers } from '../reducers';
import { rootWorker } from '../rootWorker';
import type { AddToCartParams } from './addRequest';
import { batchAddProductRequest } from './addQueue';
import { cartOnScreen } from './changes';
import { quantityOf } from './selectors';
import CartActions from './slice';

// The store's own checks of every action would take most of the time.
vi.stubEnv('NODE_ENV', 'production');
const shop = openSandbox();
const { store, runner } = createAppStore(reducers, rootWorker, []);
vi.unstubAllEnvs();
setAppStore(store);
const { dispatch, getState } = store;
const cart = () => getState().cart;

/** Plain, three at most, two at most, sold out, and one that no cart takes. */
const PRODUCTS = ['301000', '601100', '301100', '301200', '301300', '301500'];

let random = () => 0;
/** The same numbers for the same seed. */
const randomOf = (seed: number) => {
  let state = Math.imul(seed, 0x9e3779b1);
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
};
const below = (count: number) => Math.floor(random() * count);
const pick = <T>(list: readonly T[]) => list[below(list.length)] as T;

const sleep = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
const { fetch: reachShop } = (http.defaults as unknown as { env: { fetch: typeof fetch } }).env;
/** Requests that the shop is answering at this moment, which takes real time. */
let busy = 0;
let isCalm = true;
let journal: string[] = [];

/** Changes that changed nothing. */
async function findWaste(request: Request, answer: Response) {
  if (request.method === 'GET' || !request.url.includes('/entries') || !answer.ok) return;
  const { cartModifications = [] } = (await answer.clone().json()) as CartModifications;
  if (cartModifications.some(({ statusCode, quantityAdded }) => statusCode === 'success' && !quantityAdded))
    journal.push('FOR NOTHING');
}

/** The way to the shop and back, which is slow, breaks on either side, or ends in a refusal. */
async function throughTunnel(input: string | URL | Request, init?: RequestInit) {
  const request = new Request(input, init);
  const fate = isCalm ? 1 : random();
  const time = isCalm ? 40 : random() < 0.1 ? 9000 * random() : 300 * random();
  await sleep(time / 2);
  const name = `${request.method} ${new URL(request.url).pathname.split('/').slice(5).join('/')}`;
  if (fate < 0.04) {
    journal.push(`${name} lost`);
    throw new TypeError('fetch failed');
  }
  if (fate < 0.07) request.headers.set('X-Sandbox-Failure', 'status=500');
  busy += 1;
  const answer = await reachShop(request);
  await findWaste(request, answer);
  busy -= 1;
  journal.push(`${name} ${answer.status}`);
  await sleep(time / 2);
  if (fate > 0.97 && !isCalm) {
    journal.push(`${name} answer lost`);
    throw new TypeError('fetch failed');
  }
  return answer;
}

beforeAll(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] });
  Object.assign(http.defaults, { env: { fetch: throughTunnel } });
  vi.spyOn(Popup, 'Alert').mockReturnValue(undefined);
});
afterAll(() => void vi.useRealTimers());

/** Lets all that is not waiting for the clock go on. */
async function breathe() {
  do await new Promise((resolve) => setImmediate(resolve));
  while (busy);
}
async function until(isOver: () => boolean) {
  const end = Date.now() + 1_000_000;
  for (await breathe(); !isOver(); await breathe()) {
    if (Date.now() > end) throw new Error('Blocked for ever');
    vi.advanceTimersToNextTimer();
  }
}
async function pass(ms: number) {
  let isOver = false;
  setTimeout(() => (isOver = true), ms);
  await until(() => isOver);
}
/** Lets the clock run until something that was asked for has ended. */
async function during<T>(work: Promise<T>) {
  let isOver = false;
  void work.catch(() => undefined).then(() => (isOver = true));
  await until(() => isOver);
  return work;
}

/** What the shopper has last seen of a product in a cart, as long as nothing unknown has become of it. */
let seen = new Map<string, { quantity: number; by: unknown }>();
const blind = new Set<string>();
let open: { name: string; told: string[] }[] = [];

function follow(name: string, codes: readonly string[]) {
  const asked = { name, told: [] as string[] };
  open.push(asked);
  const place = (code: string) => `${cartOnScreen(getState()).id} ${code}`;
  const keys = codes.map(place);
  const tell = (outcome: string, quantity?: number) => {
    asked.told.push(outcome);
    for (const key of keys) {
      if (seen.get(key)?.by !== asked) continue;
      if (quantity !== undefined) seen.set(key, { quantity, by: asked });
      else if (outcome === 'failure') seen.delete(key);
    }
  };
  const see = (quantity: number) => keys.forEach((key) => seen.set(key, { quantity, by: asked }));
  return { tell, see, end: () => asked.told.push('end') };
}

function add(more: Partial<AddToCartParams>, isImmediate = false) {
  const { itemCode = pick(PRODUCTS), quantity = 1 } = more;
  const { tell, see, end } = follow(`${more.comeFrom ?? 'card'} ${itemCode} ${quantity}`, [itemCode]);
  journal.push(`ask ${more.comeFrom ?? 'card'} ${itemCode} ${quantity}`);
  batchAddProduct(
    {},
    {
      ...more,
      itemCode: `BP_${itemCode}`,
      quantity,
      // A part of what was wanted can be a success as well.
      addToCartSuccess: ({ response }) => tell('success', response.statusCode === 'success' ? undefined : response.quantity),
      onFailure: (left) => tell('failure', left),
      addToCartFailure: () => tell('failure'),
      onFinish: end,
    },
    { isImmediate },
  );
  see(quantityOf(getState(), itemCode));
  // Pieces are added to whatever there is while the cart is not known.
  if (!cart().answeredEntries) blind.add(itemCode);
  if (blind.has(itemCode)) seen.clear();
}
function edit(isRemoval: boolean) {
  const line = pick(cart().currentCart.entries ?? [undefined]);
  const code = line?.product?.code;
  if (!line || !code) return;
  const qty = isRemoval ? 0 : 1 + below(3);
  const { tell, see, end } = follow(`edit ${code} ${qty}`, [code]);
  journal.push(`edit ${code} ${qty}`);
  see(qty);
  const data = {
    editingQuantity: [{ entry: line.entryNumber ?? -1, qty, productCode: code, productData: line }],
    cameFrom: 'cart-list',
    isShow3DotLoading: false,
    onSuccess: () => tell('success'),
    onFailure: () => tell('failure'),
    onFinally: end,
  };
  dispatch(isRemoval ? CartActions.batchRemove(data) : CartActions.saveCart(data));
}
interface Told {
  onSuccess: () => void;
  onFailure: () => void;
  onFinally: () => void;
}
function load(name: string, start: (told: Told) => unknown) {
  const { tell, end } = follow(name, []);
  journal.push(name);
  start({ onSuccess: () => tell('success'), onFailure: () => tell('failure'), onFinally: end });
}
const ending = (how: () => void, { onFinally }: Told) => () => {
  how();
  onFinally();
};

const isMember = () => getState().base.isLogin === true;
async function signIn() {
  journal.push('sign in');
  await during(runner.run(batchAddProductRequest).toPromise());
  isCalm = true;
  await during(logIn(store, CHAN));
  isCalm = false;
  seen.clear();
}
async function signOut() {
  journal.push('sign out');
  isCalm = true;
  dispatch(BaseActions.logout());
  await until(() => !isMember() && Boolean(cart().guid));
  seen.clear();
}

const tap = () => {
  const itemCode = pick(PRODUCTS);
  const shown = quantityOf(getState(), itemCode);
  add({ itemCode, quantity: Math.max(0, shown + (random() < 0.7 ? 1 : -1)) });
};
const steps: readonly (() => unknown)[] = [
  ...Array<() => void>(12).fill(tap),
  () => add({ comeFrom: 'PDP', quantity: 1 + below(2) }),
  () => add({ comeFrom: 'wishList', quantity: 1 + below(2) }, true),
  () => edit(true),
  () => edit(true),
  () => edit(false),
  () => load('load', (told) => dispatch(CartActions.getLatestCart(told))),
  () => load('refresh', (told) => dispatch(CartActions.getCurrentCart({ comeFrom: 'cartPage', ...told }))),
  () => dispatch(CartActions.getCartMini()),
  () => {
    dispatch(CartActions.resetAllState());
    load('language', (told) => dispatch(CartActions.getLatestCart(told)));
  },
  () => isMember() && load('express', (told) =>
      dispatch(CartActions.getExpressCart({}, ending(told.onSuccess, told), ending(told.onFailure, told))),
    ),
];

async function shopping(seed: number, length = 8) {
  random = randomOf(seed);
  [journal, seen, open] = [[], new Map(), []];
  blind.clear();
  isCalm = random() < 0.3;
  const turnsCalm = isCalm;
  for (let step = 0; step < length; step++) {
    if (random() < 0.02) await (isMember() ? signOut() : signIn());
    else pick(steps)();
    if (random() < 0.7) await pass(random() < 0.2 ? 4000 * random() : 700 * random());
    isCalm = turnsCalm;
  }
  isCalm = true;
  await pass(20_000);
}

it('plays', async () => {
  const t = performance.now();
  for (let seed = 1; seed <= 3000; seed++) {
    await shopping(seed).catch((error) => {
      console.log('seed', seed, journal.join('\n'));
      throw error;
    });
    const { user, id = '' } = cartOnScreen(getState());
    const answer = id ? await during(CartApi.getCart(user, id, { fields: 'FULL' })) : {};
    const server = Object.fromEntries((answer.entries ?? []).map((line) => [line.product?.code, line.quantity]));
    const held = Object.fromEntries(
      Object.entries(cart().itemCodeToQuantityMap).filter(([, quantity]) => quantity),
    );
    const wrong = [...seen].filter(([key, { quantity }]) => {
      const [where, code = ''] = key.split(' ');
      return where === id && (server[code] ?? 0) !== quantity;
    });
    const badly = open.filter(({ told }) => told.length !== 2 || told[1] !== 'end');
    const { wantedQuantities, updatingProduct, batchingProduct, batchingRemove, loadingApi, loadingFooter } = cart();
    try {
      expect(held).toEqual(server);
      expect(wrong.map(([key, { quantity }]) => [key, quantity])).toEqual([]);
      expect(badly).toEqual([]);
      expect(journal).not.toContain('FOR NOTHING');
      expect(queue_batchRemove).toEqual([]);
      expect([wantedQuantities, updatingProduct, batchingProduct, batchingRemove, !!loadingApi, loadingFooter]).toEqual(
        [{}, false, false, false, false, false],
      );
    } catch (error) {
      console.log('seed', seed, journal.join('\n'), server, held);
      throw error;
    }
  }
  console.log('per sequence', (performance.now() - t) / 3000);
  void shop;
}, 60_000);
