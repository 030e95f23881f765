import { Linking } from 'react-native';
import { expect, it, vi } from 'vitest';
import { openApp } from './otherApps';

it('opens a wallet on iPhones without an empty tab, which would hide the order from who has paid', async () => {
  const openTab = vi.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  const leave = vi.spyOn(window.location, 'assign').mockReturnValue(undefined);
  vi.spyOn(CSS, 'supports').mockImplementation((property) => property === '-webkit-touch-callout');
  const pages = ['https://wallet.example/pay', 'javascript:alert(1)'];
  for (const url of ['octopus://pay?token=1', ...pages]) await openApp(url);
  expect(leave.mock.calls).toEqual([['octopus://pay?token=1']]);
  expect(openTab.mock.calls.map(([url]) => url)).toEqual(pages);
});
