/*
 * Renders the flagship module directly with a small config and a recording link router, then
 * checks which buttons appear and what their links pass on.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { setLinkRouter } from '@/navigation/links/DeepLinkRouter';
import { App } from '../../../tests/app';
import type { CustomModuleProps } from '../props';
import FlagshipStoreModule from './FlagshipStoreModule';

it('shows the first six stores, and opens those that have a link', () => {
  const opened = vi.fn();
  setLinkRouter({ handleModuleLink: opened });
  // The content type is always present, so a store without a value tests an incomplete link rather
  // than a missing one.
  const link = (value?: string) => ({ en: { label: 'more', params: { contentType: 'BRD', value } } });
  const store = (name: string, value?: string) => ({ title: { en: name }, targetConfigV2: link(value) });
  // Eight items: the empty one is dropped, seven stores remain, and the limit of six cuts off g.
  const itemList = [{}, store('a', 'A'), store('b'), ...['c', 'd', 'e', 'f', 'g'].map((name) => store(name, name))];
  const config = { title: { en: 'Stores' }, targetConfigV2: link('ALL'), itemList };
  render(<FlagshipStoreModule config={config as unknown as CustomModuleProps['config']} lang="en" />, { wrapper: App });
  const buttons = screen.getAllByRole('button');
  expect(buttons.map((button) => button.getAttribute('aria-label'))).toEqual(['Stores', 'a', 'b', 'c', 'd', 'e', 'f']);
  // Clicks the heading, a and b. Since b has no value, three clicks give two calls, and the origin
  // appears in the heading's call alone.
  for (const button of buttons.slice(0, 3)) fireEvent.click(button);
  expect(opened.mock.calls).toEqual([
    [{ params: { contentType: 'BRD', value: 'ALL', routeFrom: 'Homepage' } }],
    [{ params: { contentType: 'BRD', value: 'A' } }],
  ]);
});
