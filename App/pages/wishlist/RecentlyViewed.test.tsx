/*
 * Checks that the recently viewed products follow the chosen pick-up store, both when it is set
 * before the page opens and when it changes while the page is open. Each test starts a shopper in
 * the sandbox, marks one product as viewed and renders the page with that shopper's store.
 */
import { act, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { I18n } from '@/i18n';
import CartActions from '@/store/cart/slice';
import { dispatchAsync } from '@/store/dispatchAsync';
import SearchActions from '@/store/search/slice';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { goShopping } from '../../../tests/shopper';
import { TestProviders } from '../../../tests/TestProviders';
import RecentlyViewed from './RecentlyViewed';

const shop = openSandbox();

it('shows a product as sold out if the chosen pick-up store lacks it', async () => {
  const { store, dispatch } = await goShopping(shop);
  dispatch(SearchActions.setViewedProductCode('BP_102200'));
  // Waits until the store is set, so that the page already opens with it.
  await dispatchAsync((end) => CartActions.setPickUpStore({ storeId: 'LM101', zuduPayCollect: true }, end));
  render(
    <TestProviders store={store}>
      <Screens of={{ RecentlyViewed }} />
    </TestProviders>,
  );
  expect(await screen.findByText(I18n.t('goodsCard.outOfStock'))).toBeVisible();
});

it('follows the cart to another delivery place without reporting the same products again', async () => {
  // The spy only counts; the real method still runs.
  const report = vi.spyOn(FAEventLogger, 'sendGeneralViewItemListEventLog');
  const { store, dispatch } = await goShopping(shop);
  dispatch(SearchActions.setViewedProductCode('BP_102200'));
  render(
    <TestProviders store={store}>
      <Screens of={{ RecentlyViewed }} />
    </TestProviders>,
  );
  // The button shows that the product could be bought at first, so the later text must come from
  // the change of store.
  await screen.findByRole('button', { name: /^Add to cart/ });
  // The page is mounted by now, so `act` lets React finish the updates that the change causes.
  await act(() => dispatchAsync((end) => CartActions.setPickUpStore({ storeId: 'LM101', zuduPayCollect: true }, end)));
  expect(await screen.findByText(I18n.t('goodsCard.outOfStock'))).toBeVisible();
  // Counted over both states of the page: the product's new availability must not send a second
  // event.
  expect(report).toHaveBeenCalledOnce();
});
