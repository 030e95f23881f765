/*
 * Checks the delivery time in two settings: with a button, which must lead to the right page, and
 * read-only, where waiting must end with a message if there is no time to show. Both tests put the
 * cart's state into the store and render the component inside the app.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { currentRoute } from '@/navigation/NavigationService';
import AccountActions from '@/store/account/slice';
import CartActions from '@/store/cart/slice';
import { App, store } from '../../../tests/app';
import { Screens } from '../../../tests/Screens';
import { CCSDeliveryTimeslot } from './CCSDeliveryTimeslot';

it.each([
  ['no address yet', [], 'AddressAdd'],
  ['addresses that have not loaded', undefined, 'CCSTimeslotSelect'],
])('a member with %s who changes the time comes to the right page', (_, addresses, page) => {
  store.dispatch(AccountActions.setAddressList(addresses));
  store.dispatch(CartActions.setCurrentCart({ code: '1', deliveryMode: { type: 'HOME' } }));
  // An empty array counts as loaded, which enables the button; null would leave it disabled.
  store.dispatch(CartActions.setTimeslotList([]));
  // A slot without an `id` is enough to show the card instead of the skeleton.
  const Cart = () => <CCSDeliveryTimeslot selectedDeliveryTimeSlot={{}} />;
  render(
    <App>
      <Screens of={{ Cart, AddressAdd: null, CCSTimeslotSelect: null }} />
    </App>,
  );
  fireEvent.click(screen.getByRole('button', { name: 'Change the time' }));
  expect(currentRoute()?.name).toBe(page);
});

it.each([
  ['could not be loaded', undefined, 'Could not load. Try again'],
  ['are all taken', { isAvailable: true }, 'No time available'],
])('the checkout does not wait for ever for times that %s', (_, answer, text) => {
  store.dispatch(CartActions.setTimeslotList(null));
  const view = render(<CCSDeliveryTimeslot disableTimeSlot />, { wrapper: App });
  expect(view.container).toHaveTextContent(/^$/);
  // The list is empty in both cases, so only the second argument tells a failure from times that
  // are all taken.
  act(() => void store.dispatch(CartActions.getTimeslotListSuccess([], answer)));
  expect(screen.getByText('Delivery time')).toBeVisible();
  expect(screen.getByText(text)).toBeVisible();
});
