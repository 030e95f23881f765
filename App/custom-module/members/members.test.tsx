import { act, fireEvent, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import * as router from '@/navigation/links/DeepLinkRouter';
import { recorder } from '@/platform/recorder';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import type { ModuleConfig } from '@/services/home/records';
import type { Product } from '@/services/product/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import { SearchTypes, type default as SearchActions } from '@/store/search/slice';
import {
  dispatchedActions,
  setDistrict,
  link,
  logIn,
  logOut,
  resetTestStore,
  product,
  flushPromises,
  renderModule,
} from '../../../tests/modulePage';

const handleLink = vi.spyOn(router, 'handleModuleLink').mockImplementation(() => undefined);
const bought = vi.spyOn(WishlistApi, 'getBuyItAgainList');
const reply = (products?: readonly Product[]) => ({ data: { products }, errorCode: 200, success: true });
const soldOut = { stock: { stockLevel: 0, stockLevelStatus: 'outOfStock' } };

beforeEach(() => {
  resetTestStore();
  bought.mockReset().mockResolvedValue(reply());
  handleLink.mockClear();
});

const tile = (id: string, title = id) => ({
  id,
  title: { en: title, zt: title },
  targetConfigV2: link(id),
  productCodes: [id],
});
const all = [tile('newIn'), tile('buyItAgain'), tile('memberPrice')];
const names = () => screen.queryAllByTestId('btnViewDetail').map((one) => one.getAttribute('aria-label'));
const cards = () =>
  screen.queryAllByLabelText(/, \$9.00/).map((card) => card.getAttribute('aria-label')?.split(',')[0]);
const show = (id: string, config: ModuleConfig = { itemList: all }) => renderModule({ id, config });
type Search = ReturnType<typeof SearchActions.multiSearchProductList>;
const searches = () =>
  dispatchedActions.filter(({ type }) => type === SearchTypes.MULTI_SEARCH_PRODUCT_LIST) as Search[];

const rice = [product('rice')];
it.each([
  { id: 'squareBannerModule', who: 'a guest', shown: ['memberPrice', 'newIn'] },
  { id: 'squareBannerModule', who: 'a new member', products: [], shown: ['memberPrice', 'newIn'] },
  { id: 'squareBannerModule', who: 'a member', products: rice, shown: ['memberPrice', 'buyItAgain'] },
  { id: 'squareBannerModule', who: 'a member', products: rice, items: all.slice(0, 2), shown: ['newIn', 'buyItAgain'] },
  { id: 'squareBannerModule', who: 'a guest', items: [tile('buyItAgain')], shown: [] },
  { id: 'BuyItAgainModule', who: 'a guest', shown: ['newIn', 'memberPrice'] },
  { id: 'BuyItAgainModule', who: 'a new member', products: [], shown: ['newIn', 'memberPrice'] },
  { id: 'BuyItAgainModule', who: 'a member', products: rice, shown: ['buyItAgain', 'memberPrice'] },
  { id: 'MemberPriceModule', who: 'a member', products: rice, shown: ['newIn', 'buyItAgain', 'memberPrice'] },
])('$id has the tiles for $who', async ({ id, products, items = all, shown }) => {
  bought.mockResolvedValue(reply(products));
  if (products) logIn('1');
  await show(id, { itemList: items });
  expect(names()).toEqual(shown);
});

it.each(['squareBannerModule', 'BuyItAgainModule'])('%s never shows what another member has bought', async (id) => {
  const items = { itemList: [tile('buyItAgain')] };
  bought.mockResolvedValueOnce(reply([product('gone', soldOut), product('tea')]));
  logIn('1');
  await show(id, items);
  expect(cards()).toEqual(['tea']);
  logOut();
  expect(cards()).toEqual([]);

  let answerLate: (late: ReturnType<typeof reply>) => void = () => {};
  bought.mockReturnValueOnce(new Promise((resolve) => (answerLate = resolve)));
  logIn('2');
  expect(cards()).toEqual([]);
  logOut();
  bought.mockResolvedValueOnce(reply([product('jam')]));
  logIn('3');
  await flushPromises();
  await act(async () => answerLate(reply([product('coffee')])));
  expect(cards()).toEqual(['jam']);
});

void FirebaseAnalytics.setCollectionEnabled(true);
it.each([
  ['squareBannerModule', 1],
  ['MemberPriceModule', 2],
  ['BuyItAgainModule', 2],
])('%s, viewed twice, reports its products %i times', async (id, times) => {
  recorder.clear();
  const { redraw } = await show(id, { itemList: [tile('memberPrice')] });
  act(() => searches()[0]?.onSuccess?.(rice, null));
  await redraw({ isViewable: false });
  await redraw({ isViewable: true });
  const views = recorder.list('Firebase Analytics').filter(({ call }) => call === 'view_item_list');
  expect(views).toHaveLength(times);
});

it('shows only the products for the current delivery place', async () => {
  setDistrict('EAST');
  const { redraw } = await show('squareBannerModule', { itemList: [tile('memberPrice')] });
  await redraw({ isFocus: false });
  await redraw({ isFocus: true });
  expect(searches()).toHaveLength(1);
  setDistrict('WEST');
  const [east, west] = searches();
  act(() => west?.onSuccess?.([product('west'), product('west')], null));
  act(() => east?.onSuccess?.([product('east')], null));
  expect(cards()).toEqual(['west']);
});

it('repeats a failed search on the next visit', async () => {
  const { redraw } = await show('squareBannerModule', { itemList: [tile('memberPrice')] });
  act(() => searches()[0]?.onFailure?.({}));
  await redraw({ isFocus: false });
  await redraw({ isFocus: true });
  expect(searches()).toHaveLength(2);
});

it('opens the whole list once, and passes on where the shopper comes from', async () => {
  await show('squareBannerModule', { itemList: [tile('memberPrice', 'Cheaper')] });
  const header = screen.getByTestId('btnViewDetail');
  fireEvent.click(header);
  fireEvent.click(header);
  expect(handleLink.mock.calls).toEqual([
    [
      expect.objectContaining({
        params: expect.objectContaining({
          value: 'memberPrice',
          lang: 'en',
          title: 'Cheaper',
          previous_page: 'homepage_kitchen_cheaper',
        }),
      }),
    ],
  ]);
});

it('shows a story with at most three products, and opens its link', async () => {
  const story = { text: { en: 'Tea time' }, targetConfigV2: link('tea') };
  await show('storyProductBlockModule', { ...story, productCodes: ['1', '2', '3', '4'] });
  const search = dispatchedActions.find(({ type }) => type === SearchTypes.SEARCH_PRODUCT_LIST) as
    | ReturnType<typeof SearchActions.searchProductList>
    | undefined;
  expect(search).toMatchObject({ query: '1 2 3 4', pageSize: 3 });
  act(() => search?.searchProductListSuccess?.({ products: ['a', 'b', 'c', 'd'].map((name) => product(name)) }));
  expect(cards()).toEqual(['a', 'b', 'c']);
  fireEvent.click(screen.getByRole('link', { name: 'Tea time' }));
  expect(handleLink).toHaveBeenCalledWith(
    expect.objectContaining({ params: expect.objectContaining({ value: 'tea' }) }),
  );
});
