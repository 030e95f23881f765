import { act, render } from '@testing-library/react';
import type { ReactElement } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { addOverlay } from '@/components/popup/overlayList';
import { setPopupOpener } from '@/components/popup/Popup';
import { NavigationService } from '@/navigation/NavigationService';
import AccountActions from '@/store/account/slice';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import OrderActions from '@/store/orders/slice';
import { createSession } from '@/utils/base/Session';
import { App, store } from '../../../tests/app';
import { Screens } from '../../../tests/Screens';
import { CountdownBar } from './CountdownBar';
import { DeliveryAddressAdditionalOrder } from './DeliveryAddressAdditionalOrder';

const address = { id: '1', displayAddress3: '8 Larchwood Street' };
beforeEach(() => {
  store.dispatch(BaseActions.memberLeft());
  store.dispatch(BaseActions.setSession(createSession({ lang: 'EN' })));
  store.dispatch(CartActions.setCurrentCart({ code: '1', deliveryAddress: address }));
  store.dispatch(AccountActions.setAddressList([address]));
});
afterEach(() => void vi.useRealTimers());
const show = (element: ReactElement) =>
  render(
    <App>
      <Screens of={{ Checkout: () => element, Inbox: null }} />
    </App>,
  );

it('leaves the page when the time is up, but not while an order is being placed', async () => {
  vi.useFakeTimers();
  const leave = vi.spyOn(NavigationService, 'popToTop').mockReturnValue(undefined);
  setPopupOpener((_, options) => {
    options.onOk?.((done) => done?.());
    return { show() {}, hidden() {} };
  });
  const additionalOrderCutoffTime = new Date(Date.now() + 2500).toISOString();
  store.dispatch(OrderActions.getOrderDetailSuccess({ additionalOrderCutoffTime }));
  show(<CountdownBar />);
  await act(() => vi.advanceTimersByTimeAsync(1500));
  expect(leave).not.toHaveBeenCalled();
  const overlay = addOverlay(null, { level: 'loading', isModal: true });
  await act(() => vi.advanceTimersByTimeAsync(5000));
  expect(leave).not.toHaveBeenCalled();
  overlay.remove();
  await act(() => vi.advanceTimersByTimeAsync(3000));
  expect(leave).toHaveBeenCalledOnce();
});

it('does not leave a page that was opened after the message', async () => {
  vi.useFakeTimers();
  const leave = vi.spyOn(NavigationService, 'popToTop').mockReset();
  let confirm = () => {};
  setPopupOpener((_, options) => {
    confirm = () => options.onOk?.((done) => done?.());
    return { show() {}, hidden() {} };
  });
  store.dispatch(OrderActions.getOrderDetailSuccess({ additionalOrderCutoffTime: new Date().toISOString() }));
  show(<CountdownBar />);
  await act(() => vi.advanceTimersByTimeAsync(1500));
  act(() => NavigationService.navigate('Inbox'));
  confirm();
  expect(leave).not.toHaveBeenCalled();
});

it.each([
  [
    { pickUpTimeSlot: { startDate: '2024-03-02T02:00:00Z', endDate: '2024-03-02T04:00:00Z' } },
    /2024\/03\/02 \(SAT\) 10:00 - 12:00$/,
  ],
  [{ displayCode: '42' }, /No time yetComes with order 42$/],
  [
    { deliveryMode: { type: 'PICKUP_IN_STORE' }, pickupStore: { displayName: 'Quay Street' } },
    /^Quay StreetNo time yet$/,
  ],
])('shows the place and time of the placed order: %o', (order, text) => {
  store.dispatch(OrderActions.getOrderDetailSuccess({ deliveryAddress: address, ...order }));
  const { container } = show(<DeliveryAddressAdditionalOrder />);
  expect(container).toHaveTextContent(text);
});
