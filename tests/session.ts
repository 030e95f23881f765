/*
 * Gives tests a Redux store wired to an in-process sandbox, plus ways to sign a member in.
 * Starting a session swaps the sandbox inside the given `shop`, then builds the store with
 * recorders for its actions and overlay. Signing in comes afterwards, since the tokens are
 * dispatched to that store.
 */
import type { Action, Middleware, Store } from '@reduxjs/toolkit';
import { all } from 'redux-saga/effects';
import { setLoadingView } from '@/components/loading/Loading';
import { UserApi } from '@/services/account/UserApi';
import { OathTokenRequestParams } from '@/services/authorization/tokenRequests';
import { setAppStore } from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import { modes, workers } from '@/store/session/sagas';
import { watch } from '@/store/watch';
import { createSandbox } from '../sandbox/app';
import type { openSandbox } from './sandbox';

export const CHAN = { username: 'chan.siu.man@larchmart.example', password: 'Larch2026' };
/** Has a cart of three lines. */
export const LEE = { username: 'lee.ka.ho@larchmart.example', password: 'Larch2026' };

/** Starts a new sandbox, and a store that runs the session's workers, with a fake loading overlay. */
export function startSession(shop: ReturnType<typeof openSandbox>) {
  // Changes `shop` in place because the connected HTTP clients read its fields at every request,
  // so they reach the new sandbox without being connected again.
  Object.assign(shop, createSandbox(), { requests: [], failure: '' });
  const actions: Action[] = [];
  // Records before passing the action on, so an action is listed even if a reducer throws.
  const recordActions: Middleware = () => (next) => (action) => {
    actions.push(action as Action);
    return next(action);
  };
  function* root() {
    yield all(watch(workers, modes));
  }
  const { store, runner } = createAppStore(reducers, root, [recordActions]);
  setAppStore(store);

  const overlay = { isOpen: false, isPinned: false, count: 0 };
  setLoadingView({
    show: () => void Object.assign(overlay, { isOpen: true, count: overlay.count + 1 }),
    // While pinned, hiding leaves the overlay open. Unpinning does not close it either; the next
    // `hidden` does.
    hidden: () => void (overlay.isOpen = overlay.isPinned),
    pin: (always) => void (overlay.isPinned = always),
  });
  /** Runs a worker that no action starts, until it has finished. */
  const run = <Args extends unknown[]>(worker: (...args: Args) => Generator, ...args: Args) =>
    runner.run(worker, ...args).toPromise();
  // Compares the path without its query: `/token` finds `/oauth/token?a=1`.
  const sent = (path: string) => shop.requests.filter(({ url }) => new URL(url).pathname.endsWith(path));
  return { store, actions, overlay, run, sent, base: () => store.getState().base, cart: () => store.getState().cart };
}

/** Authenticates the store's requests as a member's. */
export const authenticateStore = async ({ dispatch }: Pick<Store, 'dispatch'>, { username, password } = CHAN) =>
  dispatch(BaseActions.setTokens(await UserApi.postGetOAuthToken(OathTokenRequestParams.password(username, password))));

/** Logs a member in as the login screen does. */
export async function logIn(store: Pick<Store, 'dispatch'>, member = CHAN) {
  await authenticateStore(store, member);
  // The action carries both callbacks, so this stays pending until a worker calls one of them.
  return new Promise((resolve, reject) =>
    store.dispatch(BaseActions.getUserAllInfo({ isSave: true }, resolve, reject)),
  );
}
