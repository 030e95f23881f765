import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it } from 'vitest';
import CartActions from '@/store/cart/slice';
import { openSandbox } from '../../../../tests/sandbox';
import { goShopping } from '../../../../tests/shopper';
import { PromotionCodeFormItem } from './PromotionCodeFormItem';

const shop = openSandbox();

it('asks for a missing code, adds a code only once, and removes it again', async () => {
  const session = await goShopping(shop, { isMember: true, lines: { 201800: 4 } });
  render(
    <Provider store={session.store}>
      <PromotionCodeFormItem />
    </Provider>,
  );
  const add = screen.getByTestId('checkoutButtonAddPromotionCode');
  const field = screen.getByTestId('checkoutInputPromotionCode');
  fireEvent.click(add);
  expect(screen.getByText('Please enter a code')).toBeVisible();
  expect(await session.changes()).toEqual([]);

  // As Chinese keyboards type it.
  fireEvent.change(field, { target: { value: 'ＬＡＲＣＨ１０　' } });
  fireEvent.click(add);
  fireEvent.click(add);
  expect(await screen.findByText('LARCH10')).toBeVisible();
  expect(await session.changes()).toHaveLength(1);
  expect(field).toHaveValue('');

  // The shop accepts one code per order, so this one replaces the first.
  fireEvent.change(field, { target: { value: 'FAIR20' } });
  act(() => void session.dispatch(CartActions.setInputCouponCode('FAIR20')));
  expect(await screen.findByText('FAIR20')).toBeVisible();
  expect(field).toHaveValue('');

  const { currentCart } = session.cart();
  const codes = [{ voucherType: 'PROMOTION', voucherCode: 'OTHER' }, ...(currentCart.appliedVoucherDetails ?? [])];
  act(() => void session.dispatch(CartActions.setCurrentCart({ ...currentCart, appliedVoucherDetails: codes })));
  fireEvent.click(screen.getByRole('button', { name: /FAIR20/ }));
  await waitFor(() => expect(screen.queryByText('FAIR20')).toBeNull());
  expect(session.cart().currentCart.appliedVouchers).toEqual([]);
});
