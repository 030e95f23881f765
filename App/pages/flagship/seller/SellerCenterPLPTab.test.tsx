/*
 * Checks in the rendered tab that the marked category follows the loaded products and not the
 * press, and that the query follows the choice.
 */
import { NavigationContainer } from '@react-navigation/native';
import { render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it, vi } from 'vitest';
import { FeatureFlags } from '@/config/FeatureFlags';
import { App } from '../../../../tests/app';
import { openSandbox } from '../../../../tests/sandbox';
import { SellerCenterPLPTab } from './SellerCenterPLPTab';

it('marks a category as selected once its products have loaded, and returns to the whole store', async () => {
  vi.spyOn(FeatureFlags, 'facetCategoryCode').mockReturnValue(['category']);
  const shop = openSandbox();
  render(
    <App>
      <NavigationContainer>
        <SellerCenterPLPTab currentStoreCode="hearthlin" destination="anywhere" />
      </NavigationContainer>
    </App>,
  );
  const lastQuery = () => new URL(shop.requests.at(-1)?.url ?? '').searchParams.get('query');
  const all = await screen.findByRole('checkbox', { name: /^All/ });
  expect(all).toBeChecked();
  // The first checkbox is "All", so the second is the first category in the bar.
  const [, fullest] = screen.getAllByRole('checkbox');
  if (!fullest) throw new Error('The store has no categories');

  shop.failure = 'delay=200&path=/products/search';
  await userEvent.click(fullest);
  // The answer is delayed by 200 ms, so the old mark must still be there right after the press.
  expect(all).toBeChecked();
  // Looked up again on each try, as the bar is rebuilt when the mark moves.
  await waitFor(() => expect(screen.getAllByRole('checkbox')[1]).toBeChecked());
  expect(lastQuery()).toMatch(/^:bestSeller:flagshipStore:hearthlin:category:\d{8}$/);
  await userEvent.click(screen.getByRole('checkbox', { name: /^All/ }));
  // The default category code `1` is sent like any other, rather than being left out.
  await waitFor(() => expect(lastQuery()).toBe(':bestSeller:flagshipStore:hearthlin:category:1'));
});
