import { afterEach, expect, it, vi } from 'vitest';
import { store } from '@/store';
import CartActions from './cart/slice';

afterEach(() => void vi.restoreAllMocks());

it('names an action that nothing answers yet, and lets its request fail', () => {
  const report = vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const onFailure = vi.fn();
  store.dispatch(CartActions.getPaymentModes(undefined, onFailure));
  expect(report).toHaveBeenCalledExactlyOnceWith('store', expect.stringContaining('GET_PAYMENT_MODES'));
  expect(onFailure).toHaveBeenCalledOnce();
});
