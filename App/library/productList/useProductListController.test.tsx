/*
 * Renders the product list hook inside a Redux provider and checks its rows, its callbacks and the
 * searches it sends. The cases share one sandbox, which records requests in `shop.requests` and
 * takes the failure to simulate from `shop.failure`; both are cleared before each case. `open`
 * mounts the hook with a small base configuration, and the cases then call what the hook returns
 * and read the new state through `now()` and `codes()`.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { beforeEach, expect, it, vi } from 'vitest';
import { getProductListBaseSetting } from '@/services/product/searchClient';
import { store } from '@/store';
import { openSandbox } from '../../../tests/sandbox';
import { FlatListDataType, ProductSourceType } from './enums';
import type { ControllerProps } from './types';
import { useProductListController } from './useProductListController';

const shop = openSandbox();
beforeEach(() => {
  shop.failure = '';
  shop.requests.length = 0;
});
let occasion = 0;
/**
 * The running number makes two requests for the same failure differ as text.
 */
const next = (failure: string) => void (shop.failure = `${failure}&path=/products/search&times=1&for=${++occasion}`);

const { rawQuery, rawProductArrayData, multiSectionQueryOrSearch } = ProductSourceType;
const DAIRY = '::category:03010000';
const sentRequests = () =>
  shop.requests.map(({ url }) => {
    const { searchParams: sent } = new URL(url);
    return [sent.get('query'), sent.get('currentPage'), sent.get('sort')];
  });

function open(props: Partial<ControllerProps>) {
  const base: ControllerProps = {
    ...getProductListBaseSetting(),
    source: { type: rawQuery, data: DAIRY },
    apiPageSize: 10,
    defaultSortValue: 'bestSeller',
    setFilterSortView: { sortKey: 'sort' },
  };
  // Later props win: `more` overrides the case's `props`, which override `base`. A rerender
  // replaces the previous `more` as a whole, so props it leaves out fall back to what `open`
  // received.
  const view = renderHook(
    (more: Partial<ControllerProps>) => useProductListController({ ...base, ...props, ...more }),
    {
      initialProps: {},
      wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
    },
  );
  // Read anew on each call, because a stored copy would keep the callbacks and state of an old
  // render.
  const now = () => view.result.current;
  const codes = () =>
    now()
      .flatListData.flatMap(({ data }) => data)
      .filter(({ type }) => type === FlatListDataType.ProductData)
      .map(({ data }) => (data as { code: string }).code);
  return { now, codes, change: view.rerender };
}

it('neither loses, repeats nor mixes products when sorting overtakes a page request, or a page fails', async () => {
  const { now, codes } = open({});
  await waitFor(() => expect(codes()).toHaveLength(10));
  // Page 1 of the old sort is held back, so the sort change overtakes it. Its late answer belongs
  // to an older load and must not be added to the ten products of the new one.
  next('delay=100');
  act(() => now().onEndReached());
  act(() => now().onSortApplyBtnClick(now().apiData?.sorts?.findIndex(({ code }) => code === 'price-asc') ?? -1));
  await act(() => shop.rest());
  expect(codes()).toHaveLength(10);

  next('status=500');
  act(() => now().onEndReached());
  await waitFor(() => expect(now().hasFailed).toBe(true));
  expect(codes()).toHaveLength(10);
  // Reaching the end again must not repeat a failed page; that takes `retry`, and two calls in one
  // batch send one request.
  act(() => now().onEndReached());
  expect(now().hasFailed).toBe(true);
  act(() => {
    now().retry();
    now().retry();
  });
  await waitFor(() => expect(codes()).toHaveLength(20));
  expect(new Set(codes()).size).toBe(20);
  // Five requests: the first page, the overtaken page 1, page 0 of the new sort, its failing page
  // 1, and the single retry.
  expect(sentRequests()).toEqual([
    [':bestSeller:category:03010000', '0', 'bestSeller'],
    [':bestSeller:category:03010000', '1', 'bestSeller'],
    [':price-asc:category:03010000', '0', 'price-asc'],
    [':price-asc:category:03010000', '1', 'price-asc'],
    [':price-asc:category:03010000', '1', 'price-asc'],
  ]);
});

it('sends special characters in names correctly on every page', async () => {
  // A bare `+` in a URL is read back as a space, so the name survives only if it is encoded. The
  // `&lang=zh` tail must become a parameter of its own.
  const query = '::category:03010300:masterBrandName:A+ Foods&lang=zh';
  const { now } = open({ source: { type: rawQuery, data: query }, apiPageSize: 1, addOnApiParam: '&curr=HKD' });
  await waitFor(() => expect(now().apiDataProductLength).toBe(1));
  act(() => now().onEndReached());
  await waitFor(() => expect(now().apiDataProductLength).toBe(2));
  const sent = shop.requests.map(({ url }) => Object.fromEntries(new URL(url).searchParams));
  for (const one of sent)
    expect(one).toMatchObject({ query: ':bestSeller:category:03010300:masterBrandName:A+ Foods', curr: 'HKD' });
  expect(sent[0]).toMatchObject({ lang: 'zh', pageSize: '1', fields: 'FULL' });
});

it('applies the selected filter, and resets it', async () => {
  const onProductInitSuccess = vi.fn();
  const { now, codes } = open({ onProductInitSuccess });
  await waitFor(() => expect(codes()).toHaveLength(10));
  const whole = codes();
  expect(now().selectedFilterValue).toEqual([]);
  const brand = now().apiData?.facets?.find(({ name }) => name === 'Brand')?.values?.[0];
  // Fetches the filtered answer without showing it, so the codes stay the same until the answer is
  // applied.
  const result = await act(() => now().callAPI({ query: brand?.query?.query?.value, isFilter: true }));
  expect(codes()).toEqual(whole);

  act(() => now().onFilterApplyBtnClick(result));
  expect(now().selectedFilterValue.map(({ name, parentName }) => [name, parentName])).toEqual([[brand?.name, 'Brand']]);
  expect(now().apiData).toBe(result);
  // Applying and resetting show answers that are already loaded, so the count stays at two
  // requests: the first page and the filter call.
  act(() => now().onResetData());
  expect(codes()).toEqual(whole);
  expect(shop.requests).toHaveLength(2);
  expect(onProductInitSuccess).toHaveBeenCalledOnce();
});

it('leaves a section empty if it fails to load, or shows none if all are required', async () => {
  const data = { data: ['::category:04000000', DAIRY] };
  const { fetch } = shop.commerce;
  vi.spyOn(shop.commerce, 'fetch').mockImplementation(async (request, ...context) =>
    request.url.includes('04000000') ? Response.json({}, { status: 500 }) : fetch(request, ...context),
  );
  const source = { type: multiSectionQueryOrSearch, data };
  const onProductInitSuccess = vi.fn();
  const { now } = open({ source, onProductInitSuccess });
  await waitFor(() => expect(now().dataInitSuccess).toBe(true));
  // The failed section becomes an empty object, so it keeps its place and counts 0 products beside
  // the 10 of the other.
  const [[sections]] = onProductInitSuccess.mock.calls as [[{ products?: unknown[] }[]]];
  expect(sections.map(({ products = [] }) => products.length)).toEqual([0, 10]);

  // Here one failed section empties the whole list. Loading still counts as done, and the callback
  // gets null.
  const strict = open({ source, onProductInitSuccess, multiSectionOneFailDontDisplay: true });
  await waitFor(() => expect(strict.now().dataInitSuccess).toBe(true));
  expect(onProductInitSuccess).toHaveBeenLastCalledWith(null);
  vi.restoreAllMocks();
});

it('appends products from the screen until the list is marked as finished', () => {
  // Builds a new array on each call, which makes the source count as changed, since raw products
  // are compared by identity.
  const give = (...codes: string[]) => ({
    source: { type: rawProductArrayData, data: codes.map((code) => ({ code })), sourceUpdateConcat: true },
  });
  const { now, codes, change } = open(give('a', 'b'));
  expect(codes()).toEqual(['a', 'b']);
  change(give('c'));
  expect(codes()).toEqual(['a', 'b', 'c']);
  act(() => now().manualSetIsPaginationFinish(true));
  change(give('d'));
  expect(codes()).toEqual(['d']);
  expect(shop.requests).toEqual([]);
});
