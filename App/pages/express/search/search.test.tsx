import { render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { beforeEach, expect, it, vi } from 'vitest';
import { FeatureFlags } from '@/config/FeatureFlags';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import SearchActions from '@/store/search/slice';
import { App, store } from '../../../../tests/app';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import ExpressSearchScreen from './ExpressSearchScreen';
import { categoryCodeIn, getHotKeyWordSuccess } from './getHotKeyWordSuccess';

const { requests } = openSandbox();
const searched = () =>
  requests.flatMap(({ url }) => {
    const { pathname, searchParams } = new URL(url);
    return pathname.endsWith('/products/search') ? [searchParams.get('query')] : [];
  });

beforeEach(() => {
  requests.length = 0;
  store.dispatch(BaseActions.setIsLogin(true));
  store.dispatch(CartActions.setCurrentCart({ cartUsage: 'EXPRESS' }));
  store.dispatch(SearchActions.clearExpressSearchHistory());
  render(
    <App>
      <Screens of={{ ExpressSearchScreen }} />
    </App>,
  );
});

it.each([
  [' 50% B+C: a&x=1 ', '50% B+C  a&x=1:mostRelevant', ['50% B+C: a&x=1']],
  // Without text, the first recommended keyword is searched.
  ['', 'berries:mostRelevant', []],
  ['  ', 'berries:mostRelevant', []],
])('searches "%s"', async (typed, query, history) => {
  await screen.findByText('berries');
  if (typed) await userEvent.type(screen.getByRole('textbox'), typed);
  await userEvent.click(screen.getByRole('button', { name: 'Search' }));
  await waitFor(() => expect(searched()).toEqual([query]));
  expect(store.getState().search.expressSearchHistory).toEqual(history);
});

it('suggests categories, and hides the results when the search text changes', async () => {
  vi.spyOn(FeatureFlags, 'facetCategoryCode').mockReturnValue(['category']);
  await userEvent.type(screen.getByRole('textbox'), 'tea');
  await userEvent.click(await screen.findByRole('button', { name: /^tea\s?in Drinks/ }));
  await waitFor(() => expect(searched()).toEqual([expect.stringMatching(/^tea:mostRelevant:category:/)]));
  expect(await screen.findByText('express delivery')).toBeVisible();

  const [, field] = screen.getAllByRole('textbox');
  if (!field) throw new Error('There is no other field above the products');
  await userEvent.type(field, 'xyzzy');
  expect(screen.queryByText('express delivery')).toBeNull();
  await userEvent.type(field, '{Enter}');
  expect(await screen.findByRole('status')).toHaveTextContent('Nothing found for “teaxyzzy”');
  await userEvent.clear(field);
  await userEvent.click(screen.getByRole('button', { name: 'teaxyzzy' }));
  expect(field).toHaveValue('teaxyzzy');
});

it.each([
  ['https://larch.example/en/tea/lc/0501-a2?x=/c/9', '0501-a2'],
  ['/c/05020100', '05020100'],
  ['/abc/0502', undefined],
  ['empty', undefined],
])('finds the category code in %s: %s', (url, code) => expect(categoryCodeIn(url)).toBe(code));

it('skips recommended keywords without text', () => {
  const component = [{ linkName: 'tea', url: 5 }, { linkName: '' }, { url: '/c/1' }];
  const contentSlot = [{ slotId: 'HdeHotKeywordItemSlot', components: { component } }];
  expect(getHotKeyWordSuccess({ contentSlots: { contentSlot } })).toEqual([{ linkName: 'tea', url: undefined }]);
  expect(getHotKeyWordSuccess({})).toEqual([]);
});
