import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import type { ProductSearchResult } from '@/services/product/records';
import { useFacetSearch } from './useFacetSearch';

const answerTo = (value: string): ProductSearchResult => ({
  currentQuery: { query: { value } },
  breadcrumbs: [{ facetCode: 'priceValue', facetValueCode: value.split('priceValue:')[1] }],
  facets: [{ code: 'brand', values: [{ code: 'A', query: { query: { value: `${value}:brand:A` } } }] }],
});

function open() {
  const waiting: ((answer?: ProductSearchResult) => void)[] = [];
  const search = vi.fn<(query: string) => Promise<ProductSearchResult | undefined>>(
    () => new Promise((done) => waiting.push(done)),
  );
  const response = answerTo(':new');
  const { result } = renderHook(() => useFacetSearch({ response, orgResponse: response, wholeQuery: ':new', search }));
  /** Answers the latest request, or makes it fail. */
  const answer = (fails = false) =>
    act(async () => waiting.shift()?.(fails ? undefined : answerTo(search.mock.lastCall?.[0] ?? '')));
  return { result, answer, asked: () => search.mock.calls.map(([query]) => query) };
}

it('requests only the last of several price ranges, and then what was ticked meanwhile', async () => {
  const { result, answer, asked } = open();
  await act(async () => result.current.applyStep({ price: [1, 9] }));
  await act(async () => {
    for (const lowest of [2, 3, 4]) result.current.applyStep({ price: [lowest, 9] });
  });
  expect(result.current.price).toEqual([4, 9]);
  await answer();
  await act(async () => result.current.applyStep({ facet: 'brand', value: 'A' }));
  await answer();
  await answer();
  expect(asked()).toEqual(
    [1, 4].map((lowest) => `:new:priceValue:[${lowest} TO 9]`).concat(':new:priceValue:[4 TO 9]:brand:A'),
  );
  expect(result.current.isLoading).toBe(false);
});

it('returns to the previous price range when a new one fails, and can be applied afterwards', async () => {
  const { result, answer } = open();
  await act(async () => result.current.applyStep({ price: [1, 9] }));
  await answer();
  await act(async () => result.current.applyStep({ price: [5, 9] }));
  const first = result.current.settled();
  await answer(true);
  expect([await first, result.current.price]).toEqual([undefined, [1, 9]]);
  expect((await result.current.settled())?.currentQuery?.query?.value).toBe(':new:priceValue:[1 TO 9]');
});

it('reports that one of several ticks has failed, until the next action', async () => {
  const { result, answer } = open();
  await act(async () => {
    result.current.applyStep({ facet: 'brand', value: 'A' });
    result.current.applyStep({ price: [1, 9] });
  });
  await answer(true);
  await answer();
  expect([result.current.hasFailed, result.current.price]).toEqual([true, [1, 9]]);
  await act(async () => result.current.applyStep({ price: [2, 9] }));
  expect(result.current.hasFailed).toBe(false);
  await answer();
  expect((await result.current.settled())?.currentQuery?.query?.value).toBe(':new:priceValue:[2 TO 9]');
});
