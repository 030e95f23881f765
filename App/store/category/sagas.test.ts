import { beforeEach, expect, it, vi } from 'vitest';
import { setAppLang } from '@/services/http/language';
import { store } from '@/store';
import { openSandbox } from '../../../tests/sandbox';
import CartActions from '../cart/slice';
import CategoryActions from './slice';

const shop = openSandbox();
beforeEach(() => {
  shop.failure = '';
  setAppLang('EN');
  store.dispatch(CategoryActions.setStatus('loading'));
  store.dispatch(CategoryActions.setExpressStatus('loading'));
});

const category = () => store.getState().category;
const statuses = () => [category().status, category().expressStatus];
const waitForStatuses = (...wanted: string[]) => vi.waitFor(() => expect(statuses()).toEqual(wanted));

it('loads the menu once, and reloads it only on request or in another language', async () => {
  store.dispatch(CategoryActions.getCategories(true));
  await waitForStatuses('done', 'loading');
  const dairy = store.getState().goods.categoriesReverseMap['03010100'];
  expect(dairy).toMatchObject({ level: 2, name: 'Fresh Milk' });
  expect(store.getState().goods.categoriesMap['03010000']).toHaveLength(3);
  const count = shop.requests.length;
  store.dispatch(CategoryActions.getCategories());
  expect([shop.requests.length, category().status]).toEqual([count, 'done']);
  setAppLang('ZT');
  store.dispatch(CategoryActions.getCategories());
  await vi.waitFor(() => expect(category().categories?.map(({ name }) => name)).toContain('蔬果'));
});

it('keeps the menu in the language that was chosen last', async () => {
  shop.failure = 'delay=50&times=1';
  const count = shop.requests.length;
  store.dispatch(CategoryActions.getCategories(true));
  await vi.waitFor(() => expect(shop.requests).toHaveLength(count + 1), { interval: 1 });
  setAppLang('ZT');
  store.dispatch(CategoryActions.getCategories(true));
  await waitForStatuses('done', 'loading');
  await shop.rest();
  expect(category().categories?.map(({ name }) => name)).toContain('蔬果');
});

it('leaves out categories without express products, down to the lowest level', async () => {
  store.dispatch(CategoryActions.getCategories(true));
  store.dispatch(CategoryActions.getExpressCategories());
  await waitForStatuses('done', 'done');
  const codes = (menu = category().categories) => menu?.map(({ categoryCode }) => categoryCode) ?? [];
  const express = codes(category().expressCategories);
  expect(codes().filter((code) => !express.includes(code))).toContain('14000000');
  const lowest = category().expressCategories?.[0]?.subCategoryList?.[0]?.subCategoryList;
  expect(lowest?.length).toBeGreaterThan(0);
});

it.each([
  ['EXPRESS', true],
  ['STANDARD', false],
] as const)('asks the cart’s store about products only for an express cart (%s)', async (cartUsage, isAsked) => {
  store.dispatch(CartActions.setCurrentCart({ code: cartUsage, cartUsage, pickupStore: { zuduStoreNumber: '8177' } }));
  const count = shop.requests.length;
  store.dispatch(CategoryActions.getExpressCategories());
  await vi.waitFor(() => expect(category().expressStatus).toBe('done'));
  const requests = shop.requests.slice(count).filter(({ url }) => url.includes('/multi/'));
  expect(new Set(requests.map(({ url }) => url.includes('8177')))).toEqual(new Set([isAsked]));
});

it('sets the status of the load that failed, and can retry', async () => {
  shop.failure = 'status=500';
  store.dispatch(CategoryActions.getCategories(true));
  await waitForStatuses('error', 'loading');
  shop.failure = 'status=500&path=/multi/';
  store.dispatch(CategoryActions.getExpressCategories());
  await waitForStatuses('error', 'error');
  shop.failure = '';
  store.dispatch(CategoryActions.getCategories(true));
  await waitForStatuses('done', 'error');
});

it('stores the title of the category that was opened last', async () => {
  shop.failure = 'delay=50&path=/03010100';
  store.dispatch(CategoryActions.getCategoriesTitle('03010100'));
  store.dispatch(CategoryActions.getCategoriesTitle(1));
  await shop.rest();
  expect(category().categoriesInfo?.data).toMatchObject({ code: '1', name: 'All' });
  expect(shop.requests.at(-1)?.url).toContain('/categories/1?level=0&lang=EN');
});
