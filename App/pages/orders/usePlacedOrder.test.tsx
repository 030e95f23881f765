/*
 * Takes usePlacedOrder through its three outcomes against the sandbox shop: an order that does not
 * exist, a failed request, and a successful retry.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it } from 'vitest';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import { usePlacedOrder } from './usePlacedOrder';

const shop = openSandbox();

it('distinguishes an unknown order from a failed request, which can be retried', async () => {
  const { store } = await goShopping(shop, { isMember: true });
  const { result, rerender } = renderHook((orderNo: string) => usePlacedOrder(orderNo), {
    initialProps: '91000001',
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current.problem).toBe('unknown'));

  shop.failure = 'status=500&path=/orders/';
  // The new number changes the hook's key, so it makes a request of its own, which the failure set
  // above turns into a 500.
  rerender('ZUVAR90012345');
  await waitFor(() => expect(result.current.problem).toBe('failed'));
  shop.failure = '';
  // With the failure lifted, refreshing must clear the problem and bring the order, whose display
  // code lacks the ZUVAR prefix.
  act(() => result.current.refresh());
  await waitFor(() => expect(result.current).toMatchObject({ problem: undefined, order: { displayCode: '90012345' } }));
});
