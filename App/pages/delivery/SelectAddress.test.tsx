import { act, render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import AccountActions from '@/store/account/slice';
import CartActions from '@/store/cart/slice';
import { App, store } from '../../../tests/app';
import { browserBack } from '../../../tests/browserBack';
import { Screens } from '../../../tests/Screens';
import SelectAddress from './SelectAddress';

it('does not leave when the shopper goes back from a page on top of it', async () => {
  store.dispatch(CartActions.setCurrentCart({ code: '1', cartUsage: 'EXPRESS' }));
  store.dispatch(AccountActions.setAddressList([]));
  const leave = vi.spyOn(NavigationService, 'goBack').mockReturnValue(undefined);
  const pressBack = () =>
    act(async () => {
      browserBack();
      await new Promise((resolve) => setTimeout(resolve, 100));
    });
  render(<Screens of={{ SelectAddress, AddressAdd: null }} params={{ comeFrom: 'ExpressCart' }} />, { wrapper: App });
  await pressBack();
  expect(leave).toHaveBeenCalledOnce();
  act(() => NavigationService.navigate('AddressAdd'));
  await pressBack();
  expect(leave).toHaveBeenCalledOnce();
});
