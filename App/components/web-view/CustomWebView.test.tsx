import { render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import BaseActions from '@/store/base/slice';
import { App, store } from '../../../tests/app';
import { CustomWebView } from './CustomWebView';
import { createHowToUseImageHtml, createHtml } from './HtmlTemplates';

const goHome = vi.spyOn(NavigationService, 'popToHomeTab').mockReturnValue(undefined);
const frame = () => screen.queryByTitle<HTMLIFrameElement>('Page');

it('shows HTML from the server at once, and runs nothing in it', () => {
  const config = { IS_ENABLE_WEBVIEW_WHITELIST: true, WEBVIEW_WHITELIST: '' };
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config }));
  render(<CustomWebView source={{ html: createHtml('One\nTwo') }} accessibilityLabel="Page" />, { wrapper: App });
  expect(frame()?.srcdoc).toContain('<p>One</p><p>Two</p>');
  // It could not pass itself off as the app either.
  expect(frame()?.getAttribute('sandbox')).not.toMatch(/scripts|same-origin/);
});

it('leads home from a page that the shop does not allow, without showing it', async () => {
  render(<CustomWebView source={{ uri: 'https://stranger.example' }} accessibilityLabel="Page" />, { wrapper: App });
  await waitFor(() => expect(goHome).toHaveBeenCalledTimes(1));
  expect(frame()).toBeNull();
});

it('writes a picture address into a page as nothing but an address', () => {
  const html = createHowToUseImageHtml({ imageUrl: '"><script>steal()</script>' });
  const page = new DOMParser().parseFromString(html, 'text/html');
  expect([page.querySelector('script'), page.querySelector('img')?.getAttribute('src')]).toEqual([
    null,
    '"><script>steal()</script>',
  ]);
});
