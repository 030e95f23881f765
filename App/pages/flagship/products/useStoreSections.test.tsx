/*
 * Checks that `useStoreSections` keeps both headings when one of two product requests fails, with
 * products under the other.
 */
import { renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { StoreMode } from '@/utils/flagship/storeQuery';
import { App } from '../../../../tests/app';
import { openSandbox } from '../../../../tests/sandbox';
import { useStoreSections } from './useStoreSections';

it('shows the other categories if one fails to load', async () => {
  const shop = openSandbox();
  shop.failure = 'status=500&path=/products/search&times=1';
  // Created outside the `renderHook` callback, because the hook refreshes whenever it gets a new
  // array. An array made inside would be new in each render.
  const categories = ['09010000', '09020000'].map((code) => ({ code, count: 1 }));
  const store = { storeCode: 'hearthlin', storeMode: StoreMode.FlagshipStore, destination: 'anywhere' };
  const { result } = renderHook(() => useStoreSections(store, categories), { wrapper: App });
  await waitFor(() => expect(result.current.items).toHaveLength(2));
  // Either request can be the one that fails.
  expect(result.current.items?.map(({ products }) => products.length > 0).toSorted()).toEqual([false, true]);
});
