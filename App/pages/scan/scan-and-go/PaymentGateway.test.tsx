import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import { Platform } from 'react-native';
import { expect, it, vi } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import { BareStack } from '../../../../tests/BareStack';
import { browserBack } from '../../../../tests/browserBack';
import { advanceTime, renderUnderOverlays } from '../../../../tests/overlays';
import { phone } from '../../../../tests/webPage';
import { isBankProcessing } from './payment';
import PaymentGateway from './PaymentGateway';

vi.mock('react-native-webview', () => import('../../../../tests/webPage'));
vi.mock('@/components/web-view/WebPage', () => import('../../../components/web-view/WebPage.tsx'));

const bank = 'https://bank.example/pay';
const result = `${EnvConfig.SNG_BASE_URL}Payment/CreditCardNotify`;

function open() {
  const onEnd = vi.fn();
  phone.run.mockClear();
  renderUnderOverlays(
    <NavigationContainer
      initialState={{
        routes: [
          { name: 'Basket' },
          { name: 'CheckoutSagPaymentGateway', params: { way: 'VISA_MASTER', url: bank, body: 'order=1&', onEnd } },
        ],
      }}
    >
      <BareStack.Navigator>
        <BareStack.Screen name="Basket">{() => null}</BareStack.Screen>
        <BareStack.Screen name="CheckoutSagPaymentGateway" component={PaymentGateway} />
      </BareStack.Navigator>
    </NavigationContainer>,
  );
  return onEnd;
}
const go = (url: string, navigationType?: string) =>
  act(() => {
    phone.page.onNavigationStateChange?.({ url, canGoBack: false, navigationType });
    phone.page.onLoadEnd?.({ nativeEvent: { url } });
  });
const postMessage = (url: string, data: string) => act(() => phone.page.onMessage?.({ nativeEvent: { url, data } }));
const pressBack = async () => {
  browserBack();
  await advanceTime(10);
};
const tryAgain = () => {
  act(phone.lose);
  fireEvent.click(screen.getByRole('button', { name: /Try again/ }));
};

it('ends only once, and only with a result from the stores’ server', () => {
  const onEnd = open();
  go(bank);
  postMessage(bank, '{"cancel":false}');
  expect([phone.run.mock.calls.length, onEnd.mock.calls.length]).toEqual([0, 0]);
  go(result);
  expect(phone.run).toHaveBeenCalledOnce();
  postMessage(result, '{"cancel":false}');
  postMessage(result, '{"cancel":false}');
  expect(onEnd.mock.calls).toEqual([[true]]);
});

it.each<readonly [string, () => unknown]>([
  ['the bank cancels', () => go('https://bank.example/action-cancel')],
  ['the server says that it was cancelled', () => postMessage(result, '{"cancel":true}')],
  ['the page fails to load and the shopper tries again', tryAgain],
  ['the shopper goes back', pressBack],
  ['going back in the browser would show the sent form again', () => go(bank, 'backforward')],
])('ends without a result when %s', async (_, happen) => {
  const onEnd = open();
  await happen();
  expect(onEnd.mock.calls).toEqual([[false]]);
});

it('stays open when a link within the bank’s page is tapped, which iPhones report as going back', () => {
  const onEnd = open();
  go(bank);
  // The page opens a dialog, closes it and opens it again.
  for (const url of [`${bank}#`, bank, `${bank}#`]) go(url, 'backforward');
  expect(onEnd).not.toHaveBeenCalled();
  // The bank's page had sent the form to its own URL.
  act(() => phone.page.onLoadStart?.({} as never));
  go(`${bank}#`, 'backforward');
  expect(onEnd.mock.calls).toEqual([[false]]);
});

it.each<readonly [string, () => unknown]>([
  ['iOS', () => go(bank, 'formsubmit')],
  ['Android', () => postMessage(bank, 'submitted')],
])('disables going back while the bank is working, but not forever, on %s', async (_, submit) => {
  const onEnd = open();
  submit();
  await pressBack();
  expect(onEnd).not.toHaveBeenCalled();
  expect(screen.queryByRole('button', { name: 'Go back' })).toBeNull();
  // The bank asks for a one-time code.
  await advanceTime(20_000);
  submit();
  await advanceTime(20_000);
  await pressBack();
  expect(onEnd).not.toHaveBeenCalled();
  await advanceTime(10_000);
  await pressBack();
  expect(onEnd.mock.calls).toEqual([[false]]);
});

it.each<readonly [string, () => unknown]>([
  ['has a result', () => postMessage(result, '{"cancel":false}')],
  ['cancels', () => go('https://bank.example/action-cancel', 'formsubmit')],
])('remembers a submitted form until the bank %s', async (_, answer) => {
  open();
  go(bank, 'formsubmit');
  expect(isBankProcessing()).toBe(true);
  answer();
  expect(isBankProcessing()).toBe(false);
});

it('detects each form that the bank’s page submits on Android, even by a script', () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  open();
  const postMessage = vi.fn();
  vi.stubGlobal('ReactNativeWebView', { postMessage });
  const submit = vi.spyOn(HTMLFormElement.prototype, 'submit').mockReturnValue();
  const form = document.body.appendChild(document.createElement('form'));
  window.eval(phone.page.injectedJavaScriptBeforeContentLoaded ?? '');
  fireEvent.submit(form);
  window.eval(phone.page.injectedJavaScript ?? '');
  form.submit();
  expect(submit).toHaveBeenCalledOnce();
  expect(postMessage.mock.calls).toEqual([['submitted'], ['submitted']]);
  form.remove();
});

it('detects submitted forms in browsers as on Android', () => {
  const [android, browser] = (['android', 'web'] as const).map((os) => {
    vi.spyOn(Platform, 'OS', 'get').mockReturnValue(os);
    open();
    return phone.page.injectedJavaScript;
  });
  expect(browser).toBe(android);
});
