import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, it, vi } from 'vitest';
import { ProductApi } from '@/services/product/ProductApi';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { dispatchAsync } from '@/store/dispatchAsync';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { goShopping } from '../../../tests/shopper';
import { TestProviders } from '../../../tests/TestProviders';
import { useWishlistSuggestions } from './useWishlistSuggestions';

const shop = openSandbox();

it('no longer suggests products that the cart’s new pick-up store lacks', async () => {
  vi.spyOn(ProductApi, 'getExclusiveProducts').mockResolvedValue({ products: ['BP_101800', 'BP_102200'] });
  const { store, dispatch } = await goShopping(shop, { isMember: true });
  dispatch(BaseActions.setProfileInfo({ ...store.getState().base.profileInfo, cfId: '7001000001' }));
  const wrapper = ({ children }: { children: ReactNode }) => (
    <TestProviders store={store}>
      <Screens of={{ MyList: () => children }} />
    </TestProviders>
  );
  const { result } = renderHook(useWishlistSuggestions, { wrapper });
  await waitFor(() => expect(result.current).toHaveLength(2));
  await act(() => dispatchAsync((end) => CartActions.setPickUpStore({ storeId: 'LM101', zuduPayCollect: true }, end)));
  await waitFor(() => expect(result.current).toEqual([]));
});
