/*
 * Tests the order enquiry form against a sandbox shop, with real navigation between screens. One
 * test covers another order replacing the form's order in the store, the other a failed first
 * load.
 */
import { act, render, screen, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { authenticateStore } from '../../../tests/session';
import { goShopping } from '../../../tests/shopper';
import { TestProviders } from '../../../tests/TestProviders';
import OrderDetail from '../orders/detail/OrderDetail';
import EnquireForm from './EnquireForm';

/**
 * Shared by both tests; the second one sets a failure on it.
 */
const shop = openSandbox();

it('still lists the products of its order after another order has been opened above it', async () => {
  await authenticateStore(store);
  store.dispatch(BaseActions.setIsLogin(true));
  render(
    <TestProviders store={store}>
      <Screens of={{ EnquireForm, OrderDetail }} params={{ trimmedCode: '90012345' }} />
    </TestProviders>,
  );
  // A function, so that each attempt of `waitFor` queries the page anew. The products are told
  // apart by the labels of their checkboxes.
  const products = () => screen.queryAllByRole('checkbox').map((box) => box.getAttribute('aria-label'));
  // Without this wait, `ordered` could be an empty list, and the last comparison would prove
  // nothing.
  await waitFor(() => expect(products()).not.toEqual([]));
  const ordered = products();
  // The order page loads 90011802 into the store that the form below also reads.
  act(() => NavigationService.push('OrderDetail', { orderNo: '90011802' }));
  await screen.findByText('Order 90011802');
  act(() => NavigationService.goBack());
  await waitFor(() => expect(screen.queryByText('Order 90011802')).toBeNull());
  await waitFor(() => expect(products()).toEqual(ordered));
});

it('loads its order again if the shop has failed, and does not call it unknown', async () => {
  const { store, said } = await goShopping(shop, { isMember: true });
  store.dispatch(BaseActions.setIsLogin(true));
  // Limits the failure to one request, so a second attempt can succeed.
  shop.failure = 'status=500&path=/orders/&times=1';
  render(
    <TestProviders store={store}>
      <Screens of={{ EnquireForm }} params={{ trimmedCode: '90012345' }} />
    </TestProviders>,
  );
  expect(await screen.findAllByRole('checkbox')).not.toEqual([]);
  // A single general message shows that the failure was not reported as an unknown order.
  expect(said).toEqual(['Something went wrong. Please try again.']);
});
