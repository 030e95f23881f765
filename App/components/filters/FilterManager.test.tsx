import { act, fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { FeatureFlags } from '@/config/FeatureFlags';
import { GoodsApi } from '@/services/product/GoodsApi';
import type { ListingAnswer } from '@/services/product/listings';
import type { ProductSearchResult } from '@/services/product/records';
import { store } from '@/store';
import CartActions from '@/store/cart/slice';
import { advanceTime, renderUnderOverlays } from '../../../tests/overlays';
import { FilterManagerInPane, type FilterManagerHandle, type FilterManagerProps } from './FilterManager';

const LIST = ':new:flagshipStore:S1';
const value = (code: string, selected = false) => ({
  code,
  name: code,
  count: 1,
  selected,
  query: { query: { value: code } },
});
const whole: ProductSearchResult = {
  currentQuery: { query: { value: LIST } },
  breadcrumbs: [{ facetCode: 'flagshipStore' }, { facetCode: 'zuduIsSCProduct' }],
  facets: [
    { code: 'masterBrandName', name: 'Brand', values: [value('A'), value('B')] },
    { code: 'priceValue', name: 'Price', values: [value('3'), value('30')] },
  ],
};
const narrowed: ProductSearchResult = {
  breadcrumbs: [{ facetCode: 'priceValue', facetValueCode: '[3 TO 9]' }],
  facets: [
    { code: 'masterBrandName', name: 'Brand', values: [value('A', true), value('B', true)] },
    { code: 'priceValue', values: [value('3', true)] },
    { code: 'category', values: [value('03010100', true)] },
  ],
};

async function open(props: Partial<FilterManagerProps>) {
  const search = vi.spyOn(GoodsApi, 'getFilterGoodsList').mockResolvedValue({ success: true, data: narrowed });
  const setQueryCallback = vi.fn();
  let manager: FilterManagerHandle | null = null;
  const take = (handle: FilterManagerHandle | null) => void (manager = handle);
  renderUnderOverlays(
    <FilterManagerInPane _ref={take} query={LIST} {...{ setQueryCallback }} onApply={() => {}} {...props} />,
  );
  await advanceTime(0);
  (manager as FilterManagerHandle | null)?.show(whole);
  await advanceTime(0);
  const tap = async (name: string, role = 'button') => {
    fireEvent.click(screen.getByRole(role, { name }));
    await advanceTime(0);
  };
  return { search, setQueryCallback, tap };
}

it('stores the number of applied filters, and passes their names to the host', async () => {
  vi.spyOn(FeatureFlags, 'facetCategoryCode').mockReturnValue(['category']);
  const { setQueryCallback, tap } = await open({ cameFrom: 'plpc' });
  await tap('A (1)', 'checkbox');
  await tap('Apply');
  // Two brands, a price and a price range.
  expect(store.getState().itemFilter.totalCheckedCount).toBe(4);
  expect(setQueryCallback).toHaveBeenCalledExactlyOnceWith(':masterBrandName:A:masterBrandName:B:category:03010100');
});

it('requests the whole list of a supplier after a reset, and then passes no query', async () => {
  const { search, setQueryCallback, tap } = await open({ initialQuery: LIST });
  await tap('Reset');
  expect(search.mock.lastCall?.[0].query).toBe(`${LIST}:zuduIsSCProduct:true`);
  await tap('Apply');
  expect(setQueryCallback).toHaveBeenCalledExactlyOnceWith(undefined);
});

it('does not change the list if it is closed before the response arrives', async () => {
  const [onApply, onCompleted] = [vi.fn(), vi.fn()];
  const { search, tap } = await open({ onApply, onCompleted });
  let answer: (found: ListingAnswer) => void = () => {};
  search.mockReturnValue(new Promise((resolve) => void (answer = resolve)));
  await tap('A (1)', 'checkbox');
  await tap('Apply');
  fireEvent.keyDown(document.body, { key: 'Escape' });
  answer({ success: true, data: narrowed });
  await advanceTime(400);
  expect(screen.queryByRole('dialog')).toBeNull();
  expect([onApply.mock.calls, onCompleted.mock.calls]).toEqual([[], [[]]]);
});

it('resets a price that is still being typed', async () => {
  const { search, tap } = await open({});
  search.mockResolvedValue({ success: true, data: whole });
  const lowest = screen.getAllByRole('textbox')[0]!;
  act(() => lowest.focus());
  fireEvent.change(lowest, { target: { value: '$20' } });
  await tap('Reset');
  await advanceTime(100);
  expect(search.mock.lastCall?.[0].query).not.toContain('priceValue');
  expect(lowest).toHaveValue('$3');
});

it.each([
  ['search', undefined],
  ['plpc', '0034'],
])('finds the products for the same place as the list itself: %s', async (cameFrom, storeNumber) => {
  const pickupStore = { zuduSelfPickIsland: true, zuduStoreNumber: '0034' };
  store.dispatch(CartActions.setCurrentCart({ deliveryMode: { code: 'PickupDelivery-zuvar' }, pickupStore }));
  const { search, tap } = await open({ cameFrom });
  await tap('A (1)', 'checkbox');
  expect(search.mock.lastCall?.[0].storeNumber).toBe(storeNumber);
});
