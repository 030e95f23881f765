import { act, render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import * as payUrl from '@/services/payment/payUrl';
import { App } from '../../../tests/app';
import { Screens } from '../../../tests/Screens';
import PayUrlGatewayScreen from './PayUrlGatewayScreen';

it('closes when its order is rejected, but leaves a page open that was opened on top of it', async () => {
  let refuse: (answer: payUrl.PayUrlAnswer) => void = () => undefined;
  vi.spyOn(payUrl, 'getPayUrl').mockReturnValue(new Promise((resolve) => (refuse = resolve)));
  render(
    <App>
      <Screens of={{ Checkout: null, PayUrlGatewayScreen, Inbox: null }} />
    </App>,
  );
  act(() => NavigationService.navigate('PayUrlGatewayScreen'));
  act(() => NavigationService.navigate('Inbox'));
  await act(async () => refuse({ status: 'FAIL' }));
  const names = () => NavigationService.navigationRef.getRootState()?.routes.map(({ name }) => name);
  await vi.waitFor(() => expect(names()).toEqual(['Checkout', 'Inbox']));
});
