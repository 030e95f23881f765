import { createDynamicMiddleware, type Middleware, type Reducer, type UnknownAction } from '@reduxjs/toolkit';
import { put } from 'typed-redux-saga';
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

/** Keeps a cache's place in the store: its code comes with the first screen that asks through it, not with the shop. */
export const placeFor =
  <State extends object>(path: string): Reducer<State> =>
  (state = {} as State, action) =>
    caches.find(({ reducerPath }) => reducerPath === path)?.reducer(state, action) ?? state;

export function fillPlaces(...filled: Cache[]) {
  caches.push(...filled);
  addMiddleware(...filled.map(({ middleware }) => middleware));
}

export const workers = {
  *memberLeft() {
    for (const { util } of caches) yield* put(util.resetApiState());
  },
} satisfies Workers<typeof BaseActions>;
