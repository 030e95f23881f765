/*
 * Renders the banner against the real store with a fake link router, first without and then with
 * an advertisement, and presses it.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { setLinkRouter } from '@/navigation/links/DeepLinkRouter';
import CustomModuleActions from '@/store/home/slice';
import { TestIds } from '@/utils/testIds';
import { App, store } from '../../../tests/app';
import VopAd from './VopAd';

it('opens the link of the advertisement, and remembers the page that it was on', () => {
  // Replaces the real event, so the test can count calls and sends nothing.
  const reportViews = vi.spyOn(FAEventLogger, 'sendFAViewPromotionEventlog').mockImplementation(() => {});
  const follow = vi.fn();
  setLinkRouter({ handleFullScreenAdLink: follow });
  render(<VopAd displayAd="PDP" itemCode="BP_1" />, { wrapper: App });
  // Without an advertisement nothing is drawn, though the effect has already run once.
  expect([reportViews.mock.calls.length, screen.queryByTestId(TestIds.viewBopBanner)]).toEqual([1, null]);
  const ad = { type: 'PDP_BANNER_AD', title: 'Card week', image: 'https://shop.example/a.png', ladingTarget: 'card' };
  // `act` applies the re-render and its effects before the next line checks them.
  act(() => void store.dispatch(CustomModuleActions.setPDPBannerAd(ad)));
  expect(reportViews).toHaveBeenCalledTimes(2);
  fireEvent.click(screen.getByRole('link', { name: 'Card week' }));
  expect(follow).toHaveBeenCalledWith('card');
  // The product code comes from the `itemCode` prop.
  expect(store.getState().vop.vopComeFrom).toEqual({ page: 'ProductDetail', porductCode: 'BP_1' });
});
