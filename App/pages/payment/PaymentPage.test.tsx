import { act, fireEvent, render, screen } from '@testing-library/react';
import { useEffect } from 'react';
import { Linking, Platform } from 'react-native';
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { Popup } from '@/components/popup/Popup';
import type { WebPageProps } from '@/components/web-view/WebPage';
import { EnvConfig } from '@/config/EnvConfig';
import { NavigationService } from '@/navigation/NavigationService';
import { OrderApi } from '@/services/orders/OrderApi';
import BaseActions from '@/store/base/slice';
import * as leaving from '@/store/payment/leavePayment';
import * as result from '@/store/payment/paymentResult';
import { App, store } from '../../../tests/app';
import { browserBack } from '../../../tests/browserBack';
import { Screens } from '../../../tests/Screens';
import { PaymentPage } from './PaymentPage';

let page: WebPageProps;
const mount = vi.fn<() => void>();
vi.mock('@/components/web-view/WebPage', () => ({
  WebPage(props: WebPageProps) {
    page = props;
    useEffect(mount, []);
    return null;
  },
}));
const BANK = 'https://bank.example/pay';
const END = `${EnvConfig.HYBRIS_K7_URL}/checkout/orderConfirmation/1`;
vi.spyOn(result, 'includesValueToCheckoutThankyouPage').mockImplementation((url) => url === END);
const leave = vi.spyOn(leaving, 'leavePayment').mockReturnValue(undefined);

const front = () => NavigationService.navigationRef.getCurrentRoute()?.name;
function open(code: string, config: Record<string, string> = {}) {
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config }));
  const params = {
    paymentGatewayModel: { isWhiteLabel: true, urlStr: BANK, navigationTitle: 'Payment' },
    orderData: { code: '1', paymentMode: { code } },
  };
  render(
    <App>
      <Screens
        of={{ Checkout: null, CheckoutPaymentGateway: () => <PaymentPage params={params} />, MaintainPage: null }}
      />
    </App>,
  );
  act(() => NavigationService.navigate('CheckoutPaymentGateway', params));
}
const mayLoad = (url: string) => page.onShouldStartLoadWithRequest?.({ url });
const postMessage = (data: string) => act(() => page.onMessage?.({ nativeEvent: { data, url: BANK } }));
beforeEach(() => void vi.clearAllMocks());

it('loads the bank’s pages until the payment is over, and opens apps whose URL schemes are allowed', async () => {
  const openURL = vi.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  open('Any', { WHITELIST_DEEPLINK_URL_SCHEEMS: 'payme://' });
  expect([BANK, `${BANK}/action-cancel`, END, 'payme://pay?1'].map(mayLoad)).toEqual([true, true, false, false]);
  await vi.waitFor(() => expect(openURL.mock.calls).toEqual([['payme://pay?1']]));
});

it('opens the URL that the first page returns, only once and only if it is trusted', () => {
  open('Any');
  postMessage('{"paymentUrl":"http://stranger.example"}');
  postMessage('{"paymentUrl":"javascript:alert(1)"}');
  expect(page.source).toMatchObject({ uri: BANK });
  postMessage(`{"paymentUrl":"${BANK}/2"}`);
  postMessage(`{"paymentUrl":"${BANK}/3"}`);
  expect(page.source).toMatchObject({ uri: `${BANK}/2` });
});

it('does not restart the payment when the shop changes the template of its page', () => {
  const load = (message: string) => store.dispatch(BaseActions.setAppMessage([{ messageCode: 'PaymeHTML', message }]));
  load('old');
  open('EftPayMe');
  act(() => void load('new'));
  act(() => page.onLoadProgress?.({ nativeEvent: { progress: 0.5 } } as never));
  expect(page.source).toEqual({ html: 'old' });
});

it('keeps the cookies of the first page on iPhones, where each web view has its own', () => {
  const os = vi.spyOn(Platform, 'OS', 'get').mockReturnValue('ios');
  onTestFinished(() => os.mockRestore());
  open('Any');
  postMessage(`{"paymentUrl":"${BANK}/2"}`);
  expect([page.source, mount.mock.calls.length]).toEqual([expect.objectContaining({ uri: `${BANK}/2` }), 1]);
});

it('restarts a payment after a connection error only if the server says that the order is unpaid', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  const thank = vi.spyOn(NavigationService, 'jump').mockReturnValue(undefined);
  const find = vi.spyOn(OrderApi, 'getPlacedOrder').mockRejectedValue({ code: 503 });
  open('Any');
  postMessage(`{"paymentUrl":"${BANK}/2"}`);
  const tryAgain = async () => {
    page.onTryAgain?.();
    await act(() => vi.advanceTimersByTimeAsync(10_000));
    return [page.source, thank.mock.calls.length];
  };
  expect(await tryAgain()).toEqual([expect.objectContaining({ uri: `${BANK}/2` }), 0]);
  find.mockResolvedValue({ code: '1', paymentUrl: END });
  expect(await tryAgain()).toEqual([expect.objectContaining({ uri: `${BANK}/2` }), 1]);
  find.mockResolvedValue({ code: '1', paymentUrl: BANK });
  expect(await tryAgain()).toEqual([expect.objectContaining({ uri: BANK }), 1]);
});

it('asks before releasing what is reserved for the order, even with the back key', async () => {
  const confirm = vi.spyOn(Popup, 'GatewayConfirm').mockReturnValue({ show: vi.fn(), hidden: vi.fn() });
  open('Card', { CHECKOUT_PAYMENT_METHOD_LIST: 'Card' });
  browserBack();
  await vi.waitFor(() => expect(confirm).toHaveBeenCalledOnce());
  fireEvent.click(screen.getByRole('button', { name: 'Go back' }));
  expect([confirm.mock.calls.length, leave.mock.calls.length, front()]).toEqual([1, 0, 'CheckoutPaymentGateway']);
  act(() => confirm.mock.calls[0]?.[0].onOk?.(() => undefined));
  expect([leave.mock.calls.length, front()]).toEqual([1, 'Checkout']);
});

it('closes a finished payment page once the maintenance page on top of it has closed', async () => {
  open('Any');
  act(() => NavigationService.navigate('MaintainPage'));
  act(() => result.leaveGateway());
  expect(front()).toBe('MaintainPage');
  act(() => NavigationService.goBack());
  await vi.waitFor(() => expect(front()).toBe('Checkout'));
});

it('closes when the bank’s own cancel button is pressed', () => {
  open('CreditCardFullAmex2');
  act(() => expect(mayLoad(`${BANK}/action-cancel`)).toBe(false));
  expect(front()).toBe('Checkout');
});
