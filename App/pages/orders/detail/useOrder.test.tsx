import { act, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import OrderActions from '@/store/orders/slice';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import { goShopping } from '../../../../tests/shopper';
import { useOrder } from './useOrder';

const shop = openSandbox();
const OWN = '90012345';

/** Opens the page of an order. Returns everything that it has shown: the order's number, or why there is none. */
async function open(orderNo: string, failure = '') {
  const session = await goShopping(shop, { isMember: true });
  shop.failure = failure;
  const all = new Set<string>();
  function Page() {
    const { order, problem, retry } = useOrder(orderNo);
    const text = order?.displayCode ?? problem ?? 'none yet';
    all.add(text);
    return <button onClick={retry}>{text}</button>;
  }
  render(
    <Provider store={session.store}>
      <Screens of={{ Order: Page, Webview: null }} />
    </Provider>,
  );
  return { session, all, shown: () => screen.getByRole('button').textContent };
}

function leaveAndReturn() {
  const visibility = vi.spyOn(document, 'visibilityState', 'get');
  for (const state of ['hidden', 'visible'] as const) {
    visibility.mockReturnValue(state);
    document.dispatchEvent(new Event('visibilitychange'));
  }
}

it('never shows another order that replaces it in the store, and reloads its own', async () => {
  const { session, all, shown } = await open(OWN);
  await waitFor(() => expect(shown()).toBe(OWN));
  act(
    () => void session.store.dispatch(OrderActions.getOrderDetailSuccess({ displayCode: '90011802', type: 'Order' })),
  );
  expect(shown()).toBe('none yet');
  await waitFor(() => expect(shown()).toBe(OWN));
  expect([...all]).toEqual(['none yet', OWN]);
});

it.each([
  ['', false],
  [', even if a chat with the shop covers the page', true],
])('shows the current status when the app returns from the background%s', async (_, isCovered) => {
  const { session, shown } = await open(OWN);
  await waitFor(() => expect(shown()).toBe(OWN));
  if (isCovered) act(() => NavigationService.navigate('Webview', { source: '' }));
  const status = () => session.store.getState().order.orderDetail.properStatus;
  const current = status();
  const older = { displayCode: OWN, type: 'Order', properStatus: 'Older' };
  act(() => void session.store.dispatch(OrderActions.getOrderDetailSuccess(older)));
  leaveAndReturn();
  await waitFor(() => expect(status()).toBe(current));
  expect(shown()).toBe(OWN);
});

it.each([
  ['the shop has replaced the order with others', 'status=404&path=/orders/', 'unknown'],
  ['the order fails to load', 'status=500&path=/orders/', OWN],
])('updates the page when the app returns from the background and %s', async (_, failure, text) => {
  const { shown } = await open(OWN);
  await waitFor(() => expect(shown()).toBe(OWN));
  shop.failure = failure;
  shop.requests.length = 0;
  leaveAndReturn();
  await waitFor(() => expect(shop.requests).not.toEqual([]));
  await shop.rest();
  expect(shown()).toBe(text);
});

it.each([
  ["somebody else's order", '91000001', '', 'unknown'],
  ['an order that fails to load', OWN, 'lost=1&path=/orders/', 'failed'],
])('says what is wrong with %s', async (_, orderNo, failure, problem) => {
  const { shown } = await open(orderNo, failure);
  await waitFor(() => expect(shown()).toBe(problem));
  if (problem === 'unknown') return;
  shop.failure = '';
  act(() => screen.getByRole('button').click());
  await waitFor(() => expect(shown()).toBe(orderNo));
});
