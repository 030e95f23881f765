import { render } from '@testing-library/react';
import { Dimensions } from 'react-native';
import { expect, it, vi } from 'vitest';
import { phone } from '../../../tests/webPage';
import { WebPage } from './WebPage.tsx';

vi.mock('react-native-webview', () => import('../../../tests/webPage'));

const { width, ...others } = Dimensions.get('window');
it.each([
  ['on the screen on which the app was started', 1, 'software'],
  ['on the larger screen of a phone that was unfolded later', 2, 'hardware'],
])('draws a page %s', (_, times, layer) => {
  vi.spyOn(Dimensions, 'get').mockReturnValue({ ...others, width: times * width });
  render(<WebPage source={{ uri: 'https://bank.example' }} androidLayerType="software" />);
  expect(phone.page.androidLayerType).toBe(layer);
});

it('loads a page of the site that the URL was checked for', () => {
  render(<WebPage source={{ uri: 'https://shop.example\\@evil.example/login' }} />);
  expect(phone.page.source).toEqual({ uri: 'https://shop.example/@evil.example/login' });
});

it('asks the screen about an iframe’s links to apps, but not about its pages', () => {
  const ask = vi.fn<(request: { url: string }) => boolean>(() => false);
  render(<WebPage source={{ uri: 'https://shop.example/pay' }} onShouldStartLoadWithRequest={ask} />);
  const inFrame = { isTopFrame: false };
  const mayLoad = (url: string) => phone.page.onShouldStartLoadWithRequest?.({ url, ...inFrame });
  expect(['https://bank.example', 'payme://pay'].map(mayLoad)).toEqual([true, false]);
  expect(ask.mock.calls).toEqual([[{ url: 'payme://pay' }]]);
});
