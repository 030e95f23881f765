import { act, render } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import type { WebPageProps } from '@/components/web-view/WebPage';
import { EnvConfig } from '@/config/EnvConfig';
import { NavigationService } from '@/navigation/NavigationService';
import * as payUrl from '@/services/payment/payUrl';
import * as result from '@/store/payment/paymentResult';
import { App } from '../../../tests/app';
import { Screens } from '../../../tests/Screens';
import PayUrlGatewayScreen from './PayUrlGatewayScreen';

let page: WebPageProps | undefined;
vi.mock('@/components/web-view/WebPage', () => ({
  WebPage(props: WebPageProps) {
    page = props;
    return null;
  },
}));
let answer: (order: payUrl.PayUrlAnswer) => void;
const names = () => NavigationService.navigationRef.getRootState()?.routes.map(({ name }) => name);
beforeEach(() => {
  vi.spyOn(payUrl, 'getPayUrl').mockReturnValue(new Promise((resolve) => (answer = resolve)));
  render(
    <App>
      <Screens of={{ Checkout: null, PayUrlGatewayScreen, Inbox: null }} />
    </App>,
  );
  act(() => NavigationService.navigate('PayUrlGatewayScreen'));
});

it('closes when its order is rejected, but leaves a page open that was opened on top of it', async () => {
  act(() => NavigationService.navigate('Inbox'));
  await act(async () => answer({ status: 'FAIL' }));
  await vi.waitFor(() => expect(names()).toEqual(['Checkout', 'Inbox']));
});

it('asks the server once whether the order is paid, although phones report the bank’s last URL twice', async () => {
  const end = vi.spyOn(result, 'endPayment').mockResolvedValue(false);
  await act(async () => answer({ status: 'SUCCESS', url: 'https://bank.example/pay' }));
  await vi.waitFor(() => expect(page).toBeDefined());
  expect(page?.onShouldStartLoadWithRequest?.({ url: 'https://bank.example/pay' })).toBe(true);
  const url = `${EnvConfig.HYBRIS_K7_URL}/rest/v1/hybris/cart/paymentSubmit?status=success&orderId=7`;
  act(() => {
    expect(page?.onShouldStartLoadWithRequest?.({ url })).toBe(false);
    page?.onNavigationStateChange?.({ url, canGoBack: true });
  });
  await vi.waitFor(() => expect(names()).toEqual(['Checkout']));
  expect(end.mock.calls.map(([order]) => order)).toEqual(['7']);
});
