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
/** Keeps a cache's place in the store: its code comes with the first screen that asks through it, not with the shop. */
export const placeFor =
  <State extends object>(path: string): Reducer<State> =>
  (state = VACANT as State, action) => {
    const cache = caches.find(({ reducerPath }) => reducerPath === path);
    // An empty cache initialises itself with any action. It would mistake a record without fields for its own state.
    return cache ? (cache.reducer(state === VACANT ? undefined : state, action) as State) : state;
  };

export function fillPlaces(...filled: Cache[]) {
  caches.push(...filled);
  addMiddleware(...filled.map(({ middleware }) => middleware));
  // Hooks read the cache before they send the first action.
  if (isStoreBuilt()) AppStore.dispatch({ type: 'CACHES_HAVE_COME' });
}

export const workers = {
  *memberLeft() {
    for (const { util } of caches) yield* put(util.resetApiState());
  },
} satisfies Workers<typeof BaseActions>;
