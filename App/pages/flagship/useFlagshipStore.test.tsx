/*
 * Runs `useFlagshipStore` on a screen inside the app to check what it reports when a store is
 * unknown, unlisted or only partly loaded, and how often it logs. The sandbox answers the
 * requests, and `shop.failure` makes some of them fail or arrive late. `retry` is the signal to
 * watch: it is a function only while something that failed can be requested again.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, it, vi } from 'vitest';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { NavigationService } from '@/navigation/NavigationService';
import { FlagshipStoreApi } from '@/services/flagship/FlagshipStoreApi';
import { StoreMode } from '@/utils/flagship/storeQuery';
import { App } from '../../../tests/app';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { useFlagshipStore } from './useFlagshipStore';

const shop = openSandbox();

/**
 * Mounts the hook as the content of the `Store` screen, because a visit begins and ends with
 * navigation. The empty `Product` screen is only somewhere to go.
 */
const open = (storeCode: string, storeMode: number) =>
  renderHook(() => useFlagshipStore({ storeCode, storeMode }, true, 'PDP'), {
    wrapper: ({ children }: PropsWithChildren) => (
      <App>
        <Screens of={{ Store: () => children, Product: null }} />
      </App>
    ),
  }).result;

// A store that doesn't exist must be told apart from a failed request, for which a retry would be
// offered.
it('detects that a store does not exist, and offers no retry', async () => {
  for (const mode of [StoreMode.FlagshipStore, StoreMode.SellerCenterStore]) {
    const content = open('nobody', mode);
    await waitFor(() => expect(content.current).toMatchObject({ isMissing: true, retry: undefined }));
  }
});

it('shows the page of a store that is not in the list of stores', async () => {
  // Only the next call gets the empty list, so the page's own content still comes from the
  // sandbox.
  vi.spyOn(FlagshipStoreApi, 'getFlagshipStoresAvenueList').mockResolvedValueOnce({ flagshipStores: [] });
  const content = open('mistfold', StoreMode.FlagshipStore);
  await waitFor(() => expect(content.current.main).not.toHaveLength(0));
  expect(content.current).toMatchObject({ store: undefined, isMissing: false, retry: undefined });
});

it('shows what has loaded, and retries everything that has failed', async () => {
  // The failure has no `times`, so it lasts until it is cleared below. The content in `main` loads
  // all the same.
  shop.failure = 'status=500&path=/flagshipstores';
  const content = open('mistfold', StoreMode.FlagshipStore);
  await waitFor(() => expect(content.current.main).not.toHaveLength(0));
  expect(content.current).toMatchObject({ isMissing: false, retry: expect.any(Function) });
  shop.failure = '';
  // The failure is cleared before this call, so the retry can succeed and `retry` then disappears.
  act(() => content.current.retry?.());
  await waitFor(() => expect(content.current).toMatchObject({ store: { code: 'mistfold' }, retry: undefined }));
});

it('logs a store and its banners once per visit', async () => {
  const landings = vi.spyOn(FAEventLogger, 'sendFAViewFlagshipLandingEventlog');
  const banners = vi.spyOn(FAEventLogger, 'sendFAViewPromotionEventlog');
  open('mistfold', StoreMode.FlagshipStore);
  // Reads the two call counts, landings first and banners second.
  const reports = () => [landings, banners].map(({ mock }) => mock.calls.length);
  await waitFor(() => expect(reports()).toEqual([1, 1]));
  // The page and its banners arrive one after the other.
  shop.failure = 'delay=50&path=/cms/components';
  // Leaving the screen and coming back counts as a second visit.
  act(() => NavigationService.navigationRef.navigate('Product' as never));
  act(() => NavigationService.navigationRef.goBack());
  await waitFor(() => shop.rest());
  // Compared only after the requests have finished, so that a surplus report from the late banners
  // would be noticed as a 3.
  expect(reports()).toEqual([2, 2]);
});
