import { renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it } from 'vitest';
import { useAdditionalCart } from '@/components/orders/useAdditionalCart';
import { CartApi } from '@/services/cart/CartApi';
import AccountActions from '@/store/account/slice';
import { openSandbox } from '../../../../tests/sandbox';
import { goShopping } from '../../../../tests/shopper';
import { useOrderSuggestions } from './useOrderSuggestions';

const shop = openSandbox();

it('includes what is left in the cart from another order, because it would be charged too', async () => {
  const [order, milk, suggested] = ['ZUVAR90012345', '301000', '102001'];
  const { store } = await goShopping(shop, { isMember: true });
  const { data } = await CartApi.createAdditionalCart('current', 'ADDITIONAL_ORDER', order);
  for (const code of [milk, suggested])
    await CartApi.addBatchProduct('current', data.code ?? '', [{ product: { code }, quantity: 1 }]);
  store.dispatch(AccountActions.setAccountInitFinished());
  const { result } = renderHook(() => useOrderSuggestions(order, useAdditionalCart(order).isReady), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current.products).toBeDefined());
  const codes = result.current.products?.map(({ deafultVariantCode }) => deafultVariantCode) ?? [];
  expect(codes.filter((code) => code === milk || code === suggested)).toEqual([milk, suggested]);
});
