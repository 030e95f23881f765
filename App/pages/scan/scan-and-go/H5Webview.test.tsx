import { runInNewContext } from 'node:vm';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Platform } from 'react-native';
import { expect, it, onTestFinished, vi } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import '@/store';
import { phone } from '../../../../tests/webPage';
import { H5Webview } from './H5Webview';

vi.mock('react-native-webview', () => import('../../../../tests/webPage'));
vi.mock('@/components/web-view/WebPage', () => import('../../../components/web-view/WebPage.tsx'));

const index = `${EnvConfig.SNG_BASE_URL}sng/index.html`;
const stranger = `https://stranger.example/?${index}`;

function open() {
  const callbacks = { onCommand: vi.fn(), onAnswer: vi.fn(), onShown: vi.fn(), onLost: vi.fn() };
  render(<H5Webview ref={null} address={index} mayLoad={() => true} isSlow={false} {...callbacks} />);
  return callbacks;
}
/** Phones report every page as loaded, but only one that has arrived (`isThere`) runs injected scripts. */
function go(url: string, isThere = true, responseStatus = 200) {
  phone.run.mockClear();
  phone.page.onNavigationStateChange?.({ url, canGoBack: false });
  phone.page.onLoadEnd?.({ nativeEvent: { url } });
  if (!isThere) return;
  const postMessage = (data: string) => phone.page.onMessage?.({ nativeEvent: { url, data } });
  const [question] = phone.run.mock.calls[0] ?? [''];
  const performance = { getEntriesByType: () => [{ responseStatus }] };
  const page = { performance, location: { href: url }, window: { ReactNativeWebView: { postMessage } } };
  act(() => void runInNewContext(question, page));
}
/** Tries both ways in which a page can reach the app: a `sag:` link and a message. */
function speak(url: string) {
  const mayGo = phone.page.onShouldStartLoadWithRequest?.({ url: 'sag://payment?amount=12.5' });
  // Android reports only the origin of a message, not its full URL.
  const sender = Platform.OS === 'android' ? new URL(url).origin : url;
  phone.page.onMessage?.({ nativeEvent: { url: sender, data: btoa('{"responseCode":"00"}') } });
  return mayGo;
}

it.each(['ios', 'android'] as const)('on %s, accepts messages only from the stores’ own pages', (os) => {
  const system = vi.spyOn(Platform, 'OS', 'get').mockReturnValue(os);
  onTestFinished(() => system.mockRestore());
  const { onCommand, onAnswer } = open();
  go(stranger);
  expect(speak(stranger)).toBe(false);
  expect([onCommand.mock.calls, onAnswer.mock.calls]).toEqual([[], []]);
  go(index);
  expect(speak(index)).toBe(false);
  expect(onCommand.mock.calls).toEqual([[{ type: 'payment', amount: 12.5 }]]);
  expect(onAnswer.mock.calls).toEqual([[{ isSuccess: true, message: '' }]]);
});

it('treats a store’s page as loaded only when it announces itself, and otherwise offers a retry', () => {
  const { onShown, onLost } = open();
  go(stranger);
  expect(phone.run).not.toHaveBeenCalled();
  go(index, false);
  // The server is down and sends an error page.
  go(index, true, 503);
  expect(onShown.mock.calls).toEqual([[stranger]]);
  fireEvent.click(screen.getByRole('button', { name: /Try again/ }));
  expect(onLost).toHaveBeenCalledOnce();
  go(index);
  expect(onShown).toHaveBeenLastCalledWith(index);
});

it('offers a retry for a page that neither arrives nor fails, until it arrives after all', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const { onLost, onShown } = open();
  const retry = () => screen.queryByRole('button', { name: /Try again/ });
  expect(retry()).toBeNull();
  act(() => void vi.advanceTimersByTime(15_000));
  expect(retry()).toBeVisible();
  act(() => go(index));
  // Pages cannot open other apps, so nothing loads.
  act(() => void phone.page.onShouldStartLoadWithRequest?.({ url: 'octopus://payment' }));
  act(() => void vi.advanceTimersByTime(15_000));
  expect(retry()).toBeNull();
  // The next page stalls as well.
  act(() => void phone.page.onShouldStartLoadWithRequest?.({ url: `${index}?next` }));
  act(() => void vi.advanceTimersByTime(15_000));
  fireEvent.click(screen.getByRole('button', { name: /Try again/ }));
  expect(onLost).toHaveBeenCalledOnce();
  // It arrives while the app prepares the next one, which would interrupt it while it adds products.
  onShown.mockClear();
  act(() => go(`${index}?next`));
  expect(onShown).not.toHaveBeenCalled();
});

it('reports the page as lost when a `sag:` link has replaced it', () => {
  const { onLost } = open();
  go(index);
  expect(onLost).not.toHaveBeenCalled();
  go('sag://updateQty?1', false);
  expect(onLost).toHaveBeenCalledOnce();
});

it.each(['onContentProcessDidTerminate', 'onRenderProcessGone'] as const)(
  'offers a retry when the system has killed the page’s process (%s)',
  (event) => {
    const { onLost } = open();
    go(index);
    act(() => phone.page[event]?.({} as never));
    fireEvent.click(screen.getByRole('button', { name: /Try again/ }));
    expect(onLost).toHaveBeenCalledOnce();
  },
);

it('lets its pages scroll on after the finger is lifted, which iPhones do not do by themselves', () => {
  open();
  expect(phone.page.decelerationRate).toBe(0.998);
});
