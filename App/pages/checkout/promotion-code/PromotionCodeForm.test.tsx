import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it } from 'vitest';
import CartActions from '@/store/cart/slice';
import { openSandbox } from '../../../../tests/sandbox';
import { goShopping } from '../../../../tests/shopper';
import { PromotionCodeFormItem } from './PromotionCodeFormItem';

const shop = openSandbox();

it('asks for a missing code, adds a code only once, and removes it again', async () => {
  const session = await goShopping(shop, { isMember: true, lines: { 301000: 2 } });
  render(
    <Provider store={session.store}>
      <PromotionCodeFormItem />
    </Provider>,
  );
  const add = screen.getByTestId('checkoutButtonAddPromotionCode');
  fireEvent.click(add);
  expect(screen.getByText('Please enter a code')).toBeVisible();
  expect(await session.changes()).toEqual([]);

  // As Chinese keyboards type it.
  fireEvent.change(screen.getByTestId('checkoutInputPromotionCode'), { target: { value: 'ＬＡＲＣＨ１０　' } });
  fireEvent.click(add);
  fireEvent.click(add);
  expect(await screen.findByText('LARCH10')).toBeVisible();
  expect(await session.changes()).toHaveLength(1);
  expect(screen.getByTestId('checkoutInputPromotionCode')).toHaveValue('');

  const { currentCart } = session.cart();
  const codes = [{ voucherType: 'PROMOTION', voucherCode: 'OTHER' }, ...(currentCart.appliedVoucherDetails ?? [])];
  act(() => void session.dispatch(CartActions.setCurrentCart({ ...currentCart, appliedVoucherDetails: codes })));
  fireEvent.click(screen.getByRole('button', { name: /LARCH10/ }));
  await waitFor(() => expect(screen.queryByText('LARCH10')).toBeNull());
  expect(session.cart().currentCart.appliedVouchers).toEqual([]);
});
