import { combineReducers, configureStore } from '@reduxjs/toolkit';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { PersistConfig, updateReducers } from './PersistBootstrap';
import { withRestored } from './persistence';
import { reducer as startUp } from './start-up/slice';

type Fields = Readonly<Record<string, unknown>>;
const slice =
  (name: string, initial: Fields) =>
  (state = initial, action: { type: string; set?: Fields }): Fields =>
    action.type === name ? { ...state, ...action.set } : state;

const KEY = 'persist:primary';
const saved = (slices: Record<string, Fields | string>) =>
  JSON.stringify(
    Object.fromEntries(Object.entries(slices).map(([k, v]) => [k, typeof v === 'string' ? v : JSON.stringify(v)])),
  );

/** A start of the app on a device that holds these texts. */
async function start(texts: Record<string, string>, broken: Partial<Record<'getItem' | 'removeItem', string>> = {}) {
  const disk = new Map(Object.entries(texts));
  const refuse = (key: string, how: keyof typeof broken) =>
    broken[how] === key ? Promise.reject(new Error('disk')) : Promise.resolve();
  const storage = {
    getItem: (key: string) => refuse(key, 'getItem').then(() => disk.get(key) ?? null),
    setItem: async (key: string, value: string) => void disk.set(key, value),
    removeItem: (key: string) => refuse(key, 'removeItem').then(() => void disk.delete(key)),
  };
  const store = configureStore({
    reducer: withRestored(
      combineReducers({
        startUp,
        base: slice('base', { lang: 'EN', isLogin: false }),
        search: slice('search', { searchHistory: [], loading: false }),
        cart: slice('cart', {}),
      }),
    ),
  });
  const persisted = updateReducers(store, storage);
  await vi.waitFor(() => expect(store.getState().startUp.storeActive).toBe(true));
  return { store, disk, flush: persisted.flush };
}

beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => undefined));
afterEach(() => void vi.restoreAllMocks());

it('brings back what was saved, over the initial values of the rest', async () => {
  const { store } = await start({
    reducerVersion: '1.0',
    [KEY]: saved({ base: { lang: 'ZT' }, search: { searchHistory: ['tea'], loading: true } }),
  });
  expect(store.getState()).toMatchObject({
    base: { lang: 'ZT', isLogin: false },
    search: { searchHistory: ['tea'], loading: false },
  });
});

it.each([
  ['no version', {}],
  ['an older version', { reducerVersion: '0.9' }],
])('starts afresh with %s, and keeps the state from then on', async (_, version) => {
  const { store, disk, flush } = await start({ ...version, [KEY]: saved({ base: { lang: 'ZT' } }) });
  expect(store.getState().base.lang).toBe('EN');
  expect(disk.get('reducerVersion')).toBe('1.0');
  store.dispatch({ type: 'base', set: { lang: 'ZT' } });
  await flush();
  expect((await start(Object.fromEntries(disk))).store.getState().base.lang).toBe('ZT');
});

it('takes a saved field without a value for none', async () => {
  const { store } = await start({ reducerVersion: '1.0', [KEY]: saved({ base: { lang: null, isLogin: true } }) });
  expect(store.getState().base).toEqual({ lang: 'EN', isLogin: true });
});

it('keeps the state when only its version cannot be read', async () => {
  const { store } = await start({ [KEY]: saved({ base: { lang: 'ZT' } }) }, { getItem: 'reducerVersion' });
  expect(store.getState().base.lang).toBe('ZT');
});

it('loses one damaged slice and no other', async () => {
  const { store } = await start({
    reducerVersion: '1.0',
    [KEY]: saved({ base: '{"lang":', search: { searchHistory: ['tea'] } }),
  });
  expect(store.getState()).toMatchObject({ base: { lang: 'EN' }, search: { searchHistory: ['tea'] } });
});

it('never writes over a state that it could not read', async () => {
  const before = saved({ base: { lang: 'ZT' } });
  const { store, disk, flush } = await start({ reducerVersion: '1.0', [KEY]: before }, { getItem: KEY });
  store.dispatch({ type: 'base', set: { isLogin: true } });
  await flush();
  expect(disk.get(KEY)).toBe(before);
});

it('neither reads nor writes while nothing is to be kept', async () => {
  vi.spyOn(PersistConfig, 'active', 'get').mockReturnValue(false);
  const before = { [KEY]: saved({ base: { lang: 'ZT' } }) };
  const { store, disk, flush } = await start(before);
  expect(store.getState().base.lang).toBe('EN');
  store.dispatch({ type: 'base', set: { isLogin: true } });
  await flush();
  expect(Object.fromEntries(disk)).toEqual(before);
});

it('saves neither credentials nor what is true only for the moment', async () => {
  const { store, disk, flush } = await start({});
  store.dispatch({
    type: 'base',
    set: { isLogin: true, deviceToken: 'secret', queueItToken: 'secret', isMaintenance: true },
  });
  store.dispatch({ type: 'cart', set: { total: 5 } });
  await flush();
  const outer = JSON.parse(disk.get(KEY) ?? '') as Record<string, string>;
  expect(Object.keys(outer).toSorted()).toEqual(['base', 'search']);
  expect(JSON.parse(outer.base ?? '')).toEqual({ lang: 'EN', isLogin: true });
});
