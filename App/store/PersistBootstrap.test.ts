/*
 * Checks how state is restored from storage, saved again and shared between browser tabs.
 * `startApp` builds a store with the real start-up slice and three simple ones, and waits until
 * the restored state is active. A test then dispatches changes, awaits `flush` and looks at the
 * state or at the `disk` map. Two starts on the same map act as two tabs with common storage,
 * where the later save must respect what the other tab has written.
 */
import { combineReducers, configureStore } from '@reduxjs/toolkit';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import * as restarts from '@/platform/restart';
import { PersistConfig, updateReducers } from './PersistBootstrap';
import { withRestoredState } from './persistence';
import { reducer as startUp } from './start-up/slice';

type Fields = Readonly<Record<string, unknown>>;
/**
 * The action type is the slice's name. `set` is merged at the top level, so a nested object such
 * as `tokens` is replaced as a whole.
 */
const slice =
  (name: string, initial: Fields) =>
  (state = initial, action: { type: string; set?: Fields }): Fields =>
    action.type === name ? { ...state, ...action.set } : state;

const KEY = 'persist:primary';
/**
 * Each slice is JSON within the outer JSON, so it can be damaged on its own. A string is stored as
 * it is, which lets a test save a broken slice.
 */
const saved = (slices: Record<string, Fields | string>) =>
  JSON.stringify(
    Object.fromEntries(Object.entries(slices).map(([k, v]) => [k, typeof v === 'string' ? v : JSON.stringify(v)])),
  );

/** Starts the app on a device whose storage contains `texts`. */
async function startApp(
  texts: Record<string, string>,
  broken: Partial<Record<'getItem' | 'removeItem', string>> = {},
  disk = new Map(Object.entries(texts)),
) {
  // `broken` names the one key for which an operation fails. With `{ getItem: 'reducerVersion' }`,
  // all other reads still work.
  const refuse = (key: string, how: keyof typeof broken) =>
    broken[how] === key ? Promise.reject(new Error('disk')) : Promise.resolve();
  const storage = {
    getItem: (key: string) => refuse(key, 'getItem').then(() => disk.get(key) ?? null),
    setItem: async (key: string, value: string) => void disk.set(key, value),
    removeItem: (key: string) => refuse(key, 'removeItem').then(() => void disk.delete(key)),
  };
  const store = configureStore({
    reducer: withRestoredState(
      combineReducers({
        startUp,
        base: slice('base', { lang: 'EN', isLogin: false }),
        search: slice('search', { searchHistory: [], loading: false }),
        cart: slice('cart', {}),
      }),
    ),
  });
  const persisted = updateReducers(store, storage);
  // Restoring is asynchronous. Before this flag is set, a test could see or change the initial
  // state instead of the restored one.
  await vi.waitFor(() => expect(store.getState().startUp.storeActive).toBe(true));
  return { store, disk, flush: persisted.flush };
}

beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => undefined));
// Also undoes the spies on `PersistConfig` and `restartApp`, which would otherwise affect later
// tests.
afterEach(() => void vi.restoreAllMocks());

it('restores the saved fields and keeps the initial values of all others', async () => {
  const { store } = await startApp({
    reducerVersion: '1.0',
    [KEY]: saved({ base: { lang: 'ZT' }, search: { searchHistory: ['tea'], loading: true } }),
  });
  // `loading` was saved as true but starts as false, because it is not among the restored fields.
  expect(store.getState()).toMatchObject({
    base: { lang: 'ZT', isLogin: false },
    search: { searchHistory: ['tea'], loading: false },
  });
});

it.each([
  ['no version', {}],
  ['an older version', { reducerVersion: '0.9' }],
])('starts with an empty state after %s, and saves the state from then on', async (_, version) => {
  const { store, disk, flush } = await startApp({ ...version, [KEY]: saved({ base: { lang: 'ZT' } }) });
  expect(store.getState().base.lang).toBe('EN');
  // The current version is written although the old state was dropped. Without it, the next start
  // would drop the newly saved state too.
  expect(disk.get('reducerVersion')).toBe('1.0');
  store.dispatch({ type: 'base', set: { lang: 'ZT' } });
  await flush();
  expect((await startApp(Object.fromEntries(disk))).store.getState().base.lang).toBe('ZT');
});

it('keeps the initial value of a field that was saved as null', async () => {
  const { store } = await startApp({ reducerVersion: '1.0', [KEY]: saved({ base: { lang: null, isLogin: true } }) });
  expect(store.getState().base).toEqual({ lang: 'EN', isLogin: true });
});

// A failed read differs from a missing version: the version is unknown, which is no reason to
// discard the member's state.
it('restores the state even if its version cannot be read', async () => {
  const { store } = await startApp({ [KEY]: saved({ base: { lang: 'ZT' } }) }, { getItem: 'reducerVersion' });
  expect(store.getState().base.lang).toBe('ZT');
});

it('loses only the damaged slice', async () => {
  const { store } = await startApp({
    reducerVersion: '1.0',
    [KEY]: saved({ base: '{"lang":', search: { searchHistory: ['tea'] } }),
  });
  expect(store.getState()).toMatchObject({ base: { lang: 'EN' }, search: { searchHistory: ['tea'] } });
});

it('never overwrites a state that it could not read', async () => {
  const before = saved({ base: { lang: 'ZT' } });
  const { store, disk, flush } = await startApp({ reducerVersion: '1.0', [KEY]: before }, { getItem: KEY });
  store.dispatch({ type: 'base', set: { isLogin: true } });
  await flush();
  // The store holds initial values after the failed read. Saving them would replace `ZT` with `EN`
  // for good.
  expect(disk.get(KEY)).toBe(before);
});

it('neither reads nor writes storage while `active` is false', async () => {
  vi.spyOn(PersistConfig, 'active', 'get').mockReturnValue(false);
  const before = { [KEY]: saved({ base: { lang: 'ZT' } }) };
  const { store, disk, flush } = await startApp(before);
  expect(store.getState().base.lang).toBe('EN');
  store.dispatch({ type: 'base', set: { isLogin: true } });
  await flush();
  // The comparison covers the whole disk, so it also shows that no version was written.
  expect(Object.fromEntries(disk)).toEqual(before);
});

describe('two browser tabs', () => {
  const MEMBER = { isLogin: true, profileInfo: { uid: 'chan' }, tokens: { access_token: 'first' } };
  const set = (fields: Fields) => ({ type: 'base', set: fields });
  const open = async (base: Fields) => {
    const restart = vi.spyOn(restarts, 'restartApp').mockResolvedValue();
    const one = await startApp({ reducerVersion: '1.0', [KEY]: saved({ base }) });
    // The second tab gets the first one's map as its disk, so its own `texts` stay unused.
    return { one, other: await startApp({}, {}, one.disk), restart };
  };
  // Parses twice, because the slice is a JSON string within the outer JSON.
  const onDisk = (disk: Map<string, string>) =>
    JSON.parse((JSON.parse(disk.get(KEY) ?? '') as Record<string, string>).base ?? '') as Fields;

  it('continue with the newest tokens, even if other fields change too', async () => {
    const { one, other, restart } = await open(MEMBER);
    one.store.dispatch(set({ tokens: { access_token: 'second' } }));
    await one.flush();
    // This tab still holds the token `first`. Its save has to take over `second` from the disk
    // instead of writing the old one back.
    other.store.dispatch(set({ lang: 'ZT' }));
    await other.flush();
    expect(other.store.getState().base).toEqual({ ...MEMBER, lang: 'ZT', tokens: { access_token: 'second' } });
    expect([onDisk(one.disk).tokens, restart.mock.calls]).toEqual([{ access_token: 'second' }, []]);
  });

  it('never undo a marketing opt-out, or bring back deleted searches, from the other one', async () => {
    const { one, other } = await open({ isLogin: false });
    const searched = (searchHistory: string[]) => ({ type: 'search', set: { searchHistory } });
    one.store.dispatch(searched(['a gift']));
    await one.flush();
    // Gives the second tab a chance to pick up the search before it is deleted, so that it could
    // bring it back.
    await other.flush();
    one.store.dispatch(searched([]));
    one.store.dispatch(set({ cmsNotificationEnable: false, hasOptedOut: true }));
    await one.flush();
    other.store.dispatch(set({ lang: 'ZT' }));
    // Changes the search slice of this tab in a field that is not saved, so its list must not
    // count as newer.
    other.store.dispatch({ type: 'search', set: { loading: true } });
    await other.flush();
    const { store } = await startApp({}, {}, one.disk);
    expect(store.getState()).toMatchObject({
      base: { lang: 'ZT', cmsNotificationEnable: false, hasOptedOut: true },
      search: { searchHistory: [] },
    });
  });

  it('restart if the member has logged in again without staying logged in', async () => {
    const { one, other, restart } = await open({ ...MEMBER, session: { isSave: true } });
    // The system can suspend a tab in the background, so it notices the logout and the login together.
    one.store.dispatch(set({ isLogin: false, profileInfo: {}, tokens: undefined }));
    one.store.dispatch(set({ ...MEMBER, tokens: { access_token: 'second' }, session: { isSave: false } }));
    await one.flush();
    // Login state and member are the same as before in this tab. New tokens alone would not cause
    // a restart, as the first test of this group shows, so `isSave` makes the difference.
    other.store.dispatch(set({ lang: 'ZT' }));
    await other.flush();
    expect(restart).toHaveBeenCalledTimes(1);
    expect(onDisk(one.disk).session).toEqual({ isSave: false });
  });

  it('never bring back the state that newer code in another tab has deleted', async () => {
    const { one } = await open({ isLogin: false, lang: 'ZT' });
    const version = vi.spyOn(PersistConfig, 'reducerVersion', 'get').mockReturnValue('2.0');
    // For this start, the saved version 1.0 is outdated, so the state is replaced by initial
    // values under version 2.0.
    await startApp({}, {}, one.disk);
    version.mockRestore();
    // The value is the same, but the reducer returns a new object, so the old tab has a change to
    // process while it still holds `ZT`.
    one.store.dispatch(set({ isLogin: false }));
    await one.flush();
    expect(onDisk(one.disk).lang).toBe('EN');
  });

  it('keep their own tokens while logged out, because a login may be in progress', async () => {
    const { one, other } = await open({ isLogin: false });
    one.store.dispatch(set({ tokens: MEMBER.tokens }));
    await one.flush();
    other.store.dispatch(set({ tokens: { access_token: 'of a guest' } }));
    await other.flush();
    // The first tab flushes again after the guest's tokens have reached the disk, and must not
    // adopt them.
    await one.flush();
    expect(one.store.getState().base.tokens).toEqual(MEMBER.tokens);
  });

  // The columns are the state of both tabs, the first tab's change, and what the second tab
  // changes besides `lang` before it notices.
  it.each([
    ['login', { isLogin: false }, MEMBER, {}],
    ['login', { isLogin: false }, MEMBER, { tokens: { access_token: 'of a guest' } }],
    ['logout', MEMBER, { isLogin: false, profileInfo: {}, tokens: undefined }, {}],
    ['logout', MEMBER, { isLogin: false, profileInfo: {}, tokens: undefined }, { tokens: { access_token: 'newer' } }],
  ])('restart after a %s in the other tab, whose state is kept', async (_, before, after, meanwhile) => {
    const { one, other, restart } = await open(before);
    one.store.dispatch(set(after));
    await one.flush();
    other.store.dispatch(set({ lang: 'ZT', ...meanwhile }));
    await other.flush();
    expect(restart).toHaveBeenCalledTimes(1);
    // `lang` is still `EN`, so the second tab's own changes are given up, even newer tokens.
    expect(onDisk(one.disk)).toMatchObject({ isLogin: after.isLogin, profileInfo: after.profileInfo, lang: 'EN' });
  });
});

it('saves neither credentials nor temporary flags', async () => {
  const { store, disk, flush } = await startApp({});
  store.dispatch({
    type: 'base',
    set: { isLogin: true, deviceToken: 'secret', queueItToken: 'secret', isMaintenance: true },
  });
  store.dispatch({ type: 'cart', set: { total: 5 } });
  await flush();
  const outer = JSON.parse(disk.get(KEY) ?? '') as Record<string, string>;
  // `cart` and `startUp` are not saved at all, while `base` is saved without its credentials and
  // the maintenance flag.
  expect(Object.keys(outer).toSorted()).toEqual(['base', 'search']);
  expect(JSON.parse(outer.base ?? '')).toEqual({ lang: 'EN', isLogin: true });
});
