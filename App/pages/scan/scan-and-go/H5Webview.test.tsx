import { render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import '@/store';
import { phone } from '../../../../tests/webPage';
import { H5Webview, type H5WebviewHandle } from './H5Webview';

vi.mock('@/components/web-view/WebPage', () => import('../../../../tests/webPage'));

const index = `${EnvConfig.SNG_BASE_URL}sng/index.html`;
const stranger = `https://stranger.example/?${index}`;

function open() {
  let web: H5WebviewHandle | undefined;
  const heard = { onWish: vi.fn(), onAnswer: vi.fn(), onShown: vi.fn() };
  render(<H5Webview ref={(handle) => void (web = handle ?? web)} address={index} mayLoad={() => true} {...heard} />);
  return { ...heard, run: (statement: string) => web?.run(statement) };
}
function go(url: string) {
  phone.page.onNavigationStateChange?.({ url, canGoBack: false });
  phone.page.onLoadEnd?.({ nativeEvent: { url } });
}
/** All that a page can try. */
function speak(url: string) {
  const mayGo = phone.page.onShouldStartLoadWithRequest?.({ url: 'sag://payment?amount=12.5' });
  phone.page.onMessage?.({ nativeEvent: { url, data: btoa('{"responseCode":"00"}') } });
  return mayGo;
}

it('hears the stores’ own pages, and nobody else who comes to stand in their place', () => {
  const { onWish, onAnswer } = open();
  go(stranger);
  expect(speak(stranger)).toBe(false);
  expect([onWish.mock.calls, onAnswer.mock.calls]).toEqual([[], []]);
  go(index);
  expect(speak(index)).toBe(false);
  expect(onWish.mock.calls).toEqual([[{ word: 'payment', amount: 12.5 }]]);
  expect(onAnswer.mock.calls).toEqual([[{ isSuccess: true, message: '' }]]);
});

it('keeps what was scanned until the page is there to hear of it', () => {
  phone.run.mockClear();
  const { run } = open();
  run('addItem(1);');
  go(stranger);
  expect(phone.run).not.toHaveBeenCalled();
  go(index);
  run('addItem(2);');
  expect(phone.run.mock.calls.map(([script]) => /addItem\(\d\)/.exec(script)?.[0])).toEqual([
    'addItem(1)',
    'addItem(2)',
  ]);
});
