/*
 * Tests the parts of the checkout that deal with adding to an order already placed: the stock
 * warning, the countdown to the cutoff, and the delivery address with its time. Each test fills
 * the shared store, renders one component through show and reads the resulting text or the calls
 * made. The setup before each test puts session, cart and address list back, so a test sets just
 * what it adds.
 */
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { CountdownBar } from '@/components/orders/CountdownBar';
import { DeliveryAddressAdditionalOrder } from '@/components/orders/DeliveryAddressAdditionalOrder';
import { setPopupOpener } from '@/components/popup/Popup';
import { NavigationService } from '@/navigation/NavigationService';
import AccountActions from '@/store/account/slice';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import OrderActions from '@/store/orders/slice';
import { createSession } from '@/utils/base/Session';
import { App, store } from '../../../../tests/app';
import { BareStack } from '../../../../tests/BareStack';
import { Conflicts } from './Conflicts';

/**
 * The same address serves as the cart's, the member's and the order's.
 */
const address = { id: '1', displayAddress3: '8 Larchwood Street' };
const entries = [
  { entryNumber: 0, quantity: 5, product: { code: '7', name: 'Tea' } },
  { entryNumber: 1, quantity: 2, product: { code: '8', name: 'Milk' } },
];
const refusal = (msgCode: string, entryNumber: number, productCode: string, availableAmount: number) => ({
  msgCode,
  msgArgs: {
    entry: Object.entries({ entryNumber, productCode, availableAmount }).map(([key, value]) => ({ key, value })),
  },
});

// memberLeft goes first, so that the session, cart and addresses dispatched after it are not
// affected by it.
beforeEach(() => {
  store.dispatch(BaseActions.memberLeft());
  store.dispatch(BaseActions.setSession(createSession({ lang: 'EN' })));
  store.dispatch(CartActions.setCurrentCart({ code: '1', entries, deliveryAddress: address }));
  store.dispatch(AccountActions.setAddressList([address]));
});
// Runs after failed tests too, so that fake timers cannot leak into the next one.
afterEach(() => void vi.useRealTimers());
/**
 * Gives the element a navigator and a current route, for components that use navigation hooks.
 */
const show = (element: ReactElement) =>
  render(
    <App>
      <NavigationContainer>
        <BareStack.Navigator>
          <BareStack.Screen name="Checkout">{() => element}</BareStack.Screen>
        </BareStack.Navigator>
      </NavigationContainer>
    </App>,
  );

it('shows what ran short with what is left of it, and nothing for other refusals', () => {
  // The unrelated refusal goes in before rendering, to show that having errors is not enough for
  // an alert.
  store.dispatch(CartActions.setValidateCartResponse({ errors: [{ msgCode: 'E119002' }] }));
  show(<Conflicts />);
  expect(screen.queryByRole('alert')).toBeNull();
  const errors = [refusal('E110001', 1, '8', 0), refusal('E110023', 0, '7', 3)];
  act(() => void store.dispatch(CartActions.setValidateCartResponse({ errors })));
  expect(screen.getByRole('alert')).toHaveTextContent(/Sold out \(1\).*Fewer left \(1\).*Tea.*5 → 3/);
  const dispatch = vi.spyOn(store, 'dispatch');
  fireEvent.click(screen.getByTestId('checkoutButtonAdjustCart'));
  expect(dispatch).toHaveBeenCalledWith(CartActions.adjustMyCart());
  dispatch.mockRestore();
});

it('leaves the checkout when nothing can be added any more', async () => {
  vi.useFakeTimers();
  const leave = vi.spyOn(NavigationService, 'popToTop').mockReturnValue(undefined);
  // Stands in for the popup and presses OK at once, so that the test gets past the message without
  // drawing it.
  setPopupOpener((_, options) => {
    options.onOk?.((done) => done?.());
    return { show() {}, hidden() {} };
  });
  // The fake clock is already running here, so the cutoff lies exactly 2500 ms ahead of the time
  // that the component sees.
  const additionalOrderCutoffTime = new Date(Date.now() + 2500).toISOString();
  store.dispatch(OrderActions.getOrderDetailSuccess({ additionalOrderCutoffTime }));
  show(<CountdownBar />);
  // After 1500 ms there is still a second to go. The next step brings the clock to 3500 ms, past
  // the cutoff, and by then the page must have been left once, not once per tick.
  await act(() => vi.advanceTimersByTimeAsync(1500));
  expect(leave).not.toHaveBeenCalled();
  await act(() => vi.advanceTimersByTimeAsync(2000));
  expect(leave).toHaveBeenCalledOnce();
});

// The first order has a time slot: 02:00 to 04:00 UTC reads as 10:00 - 12:00, eight hours ahead.
// The second has none, so the text names the order that it comes with.
it.each([
  [
    { pickUpTimeSlot: { startDate: '2024-03-02T02:00:00Z', endDate: '2024-03-02T04:00:00Z' } },
    /2024\/03\/02 \(SAT\) 10:00 - 12:00$/,
  ],
  [{ displayCode: '42' }, /No time yetComes together with order 42$/],
])('comes where and when the first order does: %o', (order, text) => {
  // The order's own fields are spread last, over the shared address.
  store.dispatch(OrderActions.getOrderDetailSuccess({ deliveryAddress: address, ...order }));
  const { container } = show(<DeliveryAddressAdditionalOrder />);
  expect(container).toHaveTextContent(text);
});
