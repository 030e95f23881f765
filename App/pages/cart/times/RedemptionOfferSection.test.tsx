/*
 * Tests the section of add-on offers with a mocked offers request and a real store. One test reads
 * the recorded analytics calls to check the reported positions; the other changes the cart to
 * check how long old offers stay.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { SheetHost } from '@/components/sheet/SheetHost';
import { FeatureFlags } from '@/config/FeatureFlags';
import { recorder } from '@/platform/recorder';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import { GoodsApi } from '@/services/product/GoodsApi';
import type { AddToCartParams } from '@/store/cart/adding/addRequest';
import CartActions from '@/store/cart/slice';
import { TestIds } from '@/utils/testIds';
import { App, store } from '../../../../tests/app';
import { Screens } from '../../../../tests/Screens';
import { RedemptionOfferSection } from './RedemptionOfferSection';

// Reports the full requested quantity as added at once, so the analytics run without a request to
// the cart.
vi.mock('@/components/cart/batchAddProduct', () => ({
  batchAddProduct: (_: object, request: AddToCartParams) => request.reportAdded?.(request.quantity),
}));

/**
 * Replaces the whole cart, so products that are not named again are removed.
 */
const holdInCart = (...codes: readonly string[]) => {
  const entries = codes.map((code) => ({ product: { code }, quantity: 1, isSDD: false }));
  store.dispatch(CartActions.setCurrentCart({ selectedDistrict: 'EAST', deliveryMode: { type: 'HOME' }, entries }));
};

beforeEach(() => {
  // Four offers are one more than the strip shows, which makes the link "See all (4)" appear.
  // Eggs, the last one, can be found in the sheet alone.
  const products = ['Tea', 'Milk', 'Rice', 'Eggs'].map((name, index) => ({ code: `BP_${index}`, name }));
  vi.spyOn(FeatureFlags, 'enableCartRedemptionOffer').mockReturnValue(true);
  // Answers a single request; a test that causes another one has to mock that itself.
  vi.spyOn(GoodsApi, 'getGoodsDetailRedemptionList').mockResolvedValueOnce({ products });
  holdInCart('9');
  render(
    <App>
      <SheetHost>
        <Screens of={{ Cart: RedemptionOfferSection, ProductDetail: null }} />
      </SheetHost>
    </App>,
  );
});

it('reports the position of an offer that is opened from the list of all offers, but not of one that is added', async () => {
  void FirebaseAnalytics.setCollectionEnabled(true);
  fireEvent.click(await screen.findByText('See all (4)'));
  const eggs = await screen.findByRole('link', { name: 'Eggs' });
  // Collects the index of each item in the two kinds of event, in the order of the calls.
  const positions = () =>
    recorder
      .list('Firebase Analytics')
      .flatMap(({ call, details: [event] }) =>
        ['select_item', 'add_to_cart'].includes(call) ? (event as { items: { index: unknown }[] }).items : [],
      )
      .map(({ index }) => Number(index));

  fireEvent.click(screen.getAllByTestId(TestIds.btnPdpAddToCart).at(-1) as HTMLElement);
  // Adding yields two items, both with index 0 in spite of the offer's place in the list.
  await vi.waitFor(() => expect(positions()).toEqual([0, 0]));
  fireEvent.click(eggs);
  // Opening Eggs adds its zero-based position, 3.
  expect(positions()).toEqual([0, 0, 3]);
});

it('keeps showing the offers for a product if those for another one fail to load, until it is removed', async () => {
  fireEvent.click(await screen.findByText('See all (4)'));
  await screen.findByRole('link', { name: 'Eggs' });
  vi.mocked(GoodsApi.getGoodsDetailRedemptionList).mockRejectedValueOnce(new Error('lost'));
  // The asynchronous act lets the rejected request settle before the check. Product 9, for which
  // the offers were loaded, is still in the cart.
  await act(async () => holdInCart('9', '8'));
  expect(screen.getByRole('link', { name: 'Eggs' })).toBeVisible();
  // Now the product behind the loaded offers is gone, so they must go too, although no new ones
  // have arrived.
  act(() => holdInCart('8'));
  await waitFor(() => expect(screen.queryByRole('link')).toBeNull());
});
