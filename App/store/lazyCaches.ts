import { createDynamicMiddleware, type Middleware, type Reducer, type UnknownAction } from '@reduxjs/toolkit';
import { put } from 'typed-redux-saga';
import AppStore, { isStoreBuilt } from './AppStore';
import type BaseActions from './base/slice';
import type { Workers } from './watch';

interface Cache {
  reducerPath: string;
  reducer: Reducer;
  middleware: Middleware;
  util: { resetApiState: () => UnknownAction };
}

const caches: Cache[] = [];
const { middleware: cacheMiddleware, addMiddleware } = createDynamicMiddleware();
export { cacheMiddleware };

const VACANT = {};
/** Reserves a cache's place in the store, so that its code can load with the first screen that needs it. */
export const lazyCacheReducer =
  <State extends object>(path: string): Reducer<State> =>
  (state = VACANT as State, action) => {
    const cache = caches.find(({ reducerPath }) => reducerPath === path);
    // An empty cache must get undefined to initialise itself: it would take `VACANT` for its own state.
    return cache ? (cache.reducer(state === VACANT ? undefined : state, action) as State) : state;
  };

export function registerCaches(...filled: Cache[]) {
  caches.push(...filled);
  addMiddleware(...filled.map(({ middleware }) => middleware));
  // Initialises the caches, because hooks read them before they dispatch anything.
  if (isStoreBuilt()) AppStore.dispatch({ type: 'CACHES_HAVE_COME' });
}

export const workers = {
  *memberLeft() {
    for (const { util } of caches) yield* put(util.resetApiState());
  },
} satisfies Workers<typeof BaseActions>;
