/*
 * Renders Conflicts on the shared test store, first with an unrelated error and then with two
 * stock errors, and checks the alert's text and the action behind its button.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import CartActions from '@/store/cart/slice';
import { App, store } from '../../../../tests/app';
import { Conflicts } from './Conflicts';

const entries = [
  { entryNumber: 0, quantity: 5, product: { code: '7', name: 'Tea' } },
  { entryNumber: 1, quantity: 2, product: { code: '8', name: 'Milk' } },
];
/**
 * Packs the arguments as key and value pairs, the shape that remainingStock unpacks: the amount 3
 * becomes { key: 'availableAmount', value: 3 }.
 */
const refusal = (msgCode: string, entryNumber: number, productCode: string, availableAmount: number) => ({
  msgCode,
  msgArgs: {
    entry: Object.entries({ entryNumber, productCode, availableAmount }).map(([key, value]) => ({ key, value })),
  },
});

it('shows products that ran short and how many are left, and nothing for other errors', () => {
  store.dispatch(CartActions.setCurrentCart({ code: '1', entries }));
  store.dispatch(CartActions.setValidateCartResponse({ errors: [{ msgCode: 'E119002' }] }));
  render(<Conflicts />, { wrapper: App });
  expect(screen.queryByRole('alert')).toBeNull();
  const errors = [refusal('E110001', 1, '8', 0), refusal('E110023', 0, '7', 3)];
  // Inside act, React has redrawn the mounted component before the next line looks for the alert.
  act(() => void store.dispatch(CartActions.setValidateCartResponse({ errors })));
  expect(screen.getByRole('alert')).toHaveTextContent(/Sold out \(1\).*Fewer left \(1\).*Tea.*5 → 3/);
  // The spy still calls the real dispatch. It must be restored because the store is shared.
  const dispatch = vi.spyOn(store, 'dispatch');
  fireEvent.click(screen.getByTestId('checkoutButtonAdjustCart'));
  expect(dispatch).toHaveBeenCalledWith(CartActions.adjustMyCart());
  dispatch.mockRestore();
});
