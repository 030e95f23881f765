import { createRequire } from 'node:module';
import { render, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { store } from '@/store';
import { Screens } from '../../../tests/Screens';
import { TestProviders } from '../../../tests/TestProviders';
import WebviewToCart from './WebviewToCart';

vi.mock('@/components/web-view/WebPage', () => ({ WebPage: () => null }));

/** What Expo installs as `URL` on phones. */
const phone = createRequire(import.meta.url)('whatwg-url-minimum') as { URL: typeof URL };
afterEach(() => vi.unstubAllGlobals());

it.each([
  ['https://partner.example/offers', 'partner.example'],
  ['https://www.shop.example.members.evil.example/login', '…members.evil.example'],
  // The "o" is Cyrillic.
  ['https://shоp.example/login', 'sh%D0%BEp.example'],
])('above %s, the header names %s', async (value, site) => {
  vi.stubGlobal('URL', phone.URL);
  render(
    <TestProviders store={store}>
      <Screens of={{ WebviewToCart }} params={{ value }} />
    </TestProviders>,
  );
  expect((await screen.findByRole('heading')).textContent).toBe(site);
});
