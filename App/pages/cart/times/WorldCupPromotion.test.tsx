/*
 * Renders the card in the test app with a store filled by success actions, and checks that
 * declining has no effect while just a banner is applied.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { TestIds } from '@/utils/testIds';
import { App, store } from '../../../../tests/app';
import { Screens } from '../../../../tests/Screens';
import { WorldCupPromotion } from './WorldCupPromotion';

it("keeps a banner's offer if the shopper declines the others", () => {
  const banner = { uid: 'banner', isBanner: true };
  const offer = { uid: 'offer', type: 'COMBINABLE', name2: '$20 off' };
  // The card renders nothing unless this payment code is configured.
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ PAYMENT: { WORLD_CUP_PAYMENT_CODE: 'CARD' } }));
  store.dispatch(CartActions.getBankOfferSuccess({ bankDayPromotions: [banner, offer] }));
  store.dispatch(CartActions.setCurrentCart({ appliedBankDayPromotions: [banner] }));
  render(
    <App>
      <Screens of={{ Cart: WorldCupPromotion }} />
    </App>,
  );
  fireEvent.click(screen.getByTestId(TestIds.btnCartlistWorldcuppromotionTouchableOpacity1));
  const none = screen.getByTestId(TestIds.btnCartlistWorldcupofferlistTouchableOpacity2);
  // Spying starts after the card has rendered and unfolded, so earlier dispatches aren't counted.
  // The tap on the decline choice, which is already checked, must add none.
  const dispatch = vi.spyOn(store, 'dispatch');
  fireEvent.click(none);
  expect([none.getAttribute('aria-checked'), dispatch.mock.calls]).toEqual(['true', []]);
});
