import { render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import { NavigationService } from '@/navigation/NavigationService';
import BaseActions from '@/store/base/slice';
import { App, store } from '../../../tests/app';
import { CustomWebView } from './CustomWebView';
import { createHowToUseImageHtml, createHtml } from './HtmlTemplates';
import { WebPage } from './WebPage';

const goHome = vi.spyOn(NavigationService, 'popToHomeTab').mockReturnValue(undefined);
const frame = () => screen.queryByTitle<HTMLIFrameElement>('Page');

it('shows HTML from the server immediately, without running scripts in it', () => {
  // The test's browser reports that it loads no iframes.
  vi.spyOn(console, 'error').mockReturnValueOnce(undefined);
  const config = { IS_ENABLE_WEBVIEW_WHITELIST: true, WEBVIEW_WHITELIST: '' };
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config }));
  render(<CustomWebView source={{ html: createHtml('One\nTwo') }} accessibilityLabel="Page" />, { wrapper: App });
  // It must not have the app's origin either, and a data URL has none.
  expect(decodeURIComponent(frame()?.src ?? '')).toMatch(/^data:.*<p>One<\/p><p>Two<\/p>/s);
  expect(frame()?.getAttribute('sandbox')).not.toContain('scripts');
});

it('returns to the home tab instead of showing a page that is not allowed', async () => {
  render(<CustomWebView source={{ uri: 'https://stranger.example' }} accessibilityLabel="Page" />, { wrapper: App });
  await waitFor(() => expect(goHome).toHaveBeenCalledTimes(1));
  expect(frame()).toBeNull();
});

it.each([
  ['shows the shop’s PDFs, which browsers block in a sandbox', `${EnvConfig.WEBSITE_K7_URL}/terms.pdf?lang=en`, false],
  ['keeps the sandbox if another site names its page like a PDF', 'https://stranger.example/terms.pdf', true],
])('%s', (_, uri, isSandboxed) => {
  vi.spyOn(console, 'error').mockReturnValueOnce(undefined);
  render(<WebPage source={{ uri }} accessibilityLabel="Page" />, { wrapper: App });
  expect(frame()?.hasAttribute('sandbox')).toBe(isSandboxed);
});

it('escapes an image URL in a page', () => {
  const html = createHowToUseImageHtml({ imageUrl: '"><script>steal()</script>' });
  const page = new DOMParser().parseFromString(html, 'text/html');
  expect([page.querySelector('script'), page.querySelector('img')?.getAttribute('src')]).toEqual([
    null,
    '"><script>steal()</script>',
  ]);
});
