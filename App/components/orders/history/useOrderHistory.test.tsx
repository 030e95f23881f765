import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { OrderApi } from '@/services/orders/OrderApi';
import { App } from '../../../../tests/app';
import { useOrderHistory } from './useOrderHistory';

it('lists every order, even if the platform sends only the numbers that shoppers see', async () => {
  const orders = [{ displayCode: '1' }, { displayCode: '2' }];
  vi.spyOn(OrderApi, 'getOrderHistoryList').mockResolvedValue({ data: { orders }, errorCode: 200, success: true });
  vi.spyOn(OrderApi, 'getRecentOrder').mockRejectedValue({ message: '' });
  const { result } = renderHook(() => useOrderHistory('HOME'), { wrapper: App });
  act(result.current.refresh);
  await waitFor(() => expect(result.current.items).toEqual(orders));
});

it('knows that a member has no orders if the platform omits the empty list', async () => {
  vi.spyOn(OrderApi, 'getOrderHistoryList').mockResolvedValue({ data: {}, errorCode: 200, success: true });
  const { result } = renderHook(() => useOrderHistory('HOME'), { wrapper: App });
  act(result.current.refresh);
  await waitFor(() => expect([result.current.items, result.current.state]).toEqual([[], 'loaded']));
});
