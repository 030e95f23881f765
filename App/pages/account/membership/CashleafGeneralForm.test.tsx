import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { loginCashleaf } from '@/store/account/LoginUtils';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import { goShopping } from '../../../../tests/shopper';
import { TestProviders } from '../../../../tests/TestProviders';
import CashleafGeneralForm from './CashleafGeneralForm';

const shop = openSandbox();

it.each([true, false])('logs in after the missing step with "Remember me" as chosen: %s', async (rememberMe) => {
  const { store } = await goShopping(shop);
  render(
    <TestProviders store={store}>
      <Screens of={{ Login: null, CF2_ZODUDERI_FLAG_N: CashleafGeneralForm, Tab: null }} />
    </TestProviders>,
  );
  await act(() => loginCashleaf({ userId: 'fung.ka.yee@larchmart.example', password: 'Larch2026', rememberMe }));
  fireEvent.click(await screen.findByRole('checkbox', { name: /I accept/ }));
  fireEvent.click(screen.getByRole('button', { name: 'Next' }));
  await waitFor(() => expect(store.getState().base.isLogin).toBe(true));
  expect(store.getState().base.session?.isSave).toBe(rememberMe);
});
