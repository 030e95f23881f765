/*
 * Renders the real product screen with a stubbed summary that reports each of its renders, then
 * scrolls the page in steps. The selected tab has to change while the summary stays untouched, so
 * scroll state must not reach the part of the page that holds the summary.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import type { GoodsDetail } from '@/services/product/records';
import GoodsActions from '@/store/product/slice';
import { App, store } from '../../../tests/app';
import { Screens } from '../../../tests/Screens';
import ProductDetailScreen from './ProductDetail';

const onRender = vi.fn();
// Vitest hoists this call above the imports. The factory may still mention `onRender`, because it
// is read only when the stub renders.
vi.mock('./summary/DetailSummary', () => ({ default: () => void onRender() }));
vi.mock('@/components/product-page/description/DetailDescription', () => ({ default: () => 'About this product' }));

const promotion = { code: '1', description: 'Two for one' };
/**
 * The promotion gives the page an offers section, and with it a further tab to switch between.
 */
const lemons: GoodsDetail = { code: 'BP_1', itemCode: 'BP_1', name: 'Lemons', zuduPromotions: [promotion] };

it('does not re-render the summary while the page is scrolled', async () => {
  store.dispatch(GoodsActions.getGoodsDetailSuccess(lemons));
  render(
    <App>
      <Screens of={{ ProductDetail: ProductDetailScreen }} params={{ itemCode: '1' }} />
    </App>,
  );
  const about = await screen.findByText('About this product');
  // Lets the page settle, so that renders from loading are over before the count is cleared.
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  const chosen = () => screen.getAllByRole('tab', { selected: true, hidden: true }).map((tab) => tab.textContent);
  const before = chosen();
  onRender.mockClear();
  let page: HTMLElement | null = about;
  // Climbs from the description to its nearest scrolling ancestor, the element that has to receive
  // the scroll events.
  while (page && getComputedStyle(page).overflowY !== 'auto') page = page.parentElement;
  for (const scrollTop of [400, 800, 1200, 1600]) {
    await act(async () => void fireEvent.scroll(page!, { target: { scrollTop } }));
    // Pauses of 50 ms are shorter than the 100 ms that end a scroll, so the four steps count as
    // one movement.
    await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  }
  // A scroll counts as finished only 100 ms after its last event.
  await act(() => new Promise((resolve) => setTimeout(resolve, 150)));
  // Proves that the page reacted to the scrolling. Without it the test would also pass if the
  // events had no effect.
  expect(chosen()).not.toEqual(before);
  expect(onRender).not.toHaveBeenCalled();
});
