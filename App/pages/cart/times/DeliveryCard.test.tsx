/*
 * Renders the delivery card for a pick-up cart against the real store, and checks that it follows
 * later changes to the chosen time and the store details.
 */
import { act, render, screen } from '@testing-library/react';
import { beforeEach, expect, it } from 'vitest';
import CartActions from '@/store/cart/slice';
import { chooseTimeslot } from '@/store/delivery/chosenTimeslot';
import StoreActions from '@/store/delivery/storeSlice';
import { App, store } from '../../../../tests/app';
import { Screens } from '../../../../tests/Screens';
import { DeliveryCard } from './DeliveryCard';

/**
 * The hour '09' gives a slot from 09:00 to 09:30, whose id is also the start of the text expected
 * on screen.
 */
const slots = ['09', '13'].map((hour) => ({
  id: hour,
  status: 'AVAILABLE',
  startDate: `2026-03-03T${hour}:00:00+08:00`,
  endDate: `2026-03-03T${hour}:30:00+08:00`,
}));
beforeEach(() => {
  const deliveryMode = { code: 'PickupDelivery-zuvar', type: 'PICKUP_IN_STORE' };
  // The cart has no entries field; an empty list without removed products would hide the dates.
  store.dispatch(CartActions.setCurrentCart({ code: '1', deliveryMode, pickupStore: { zuduStoreNumber: '102' } }));
  store.dispatch(CartActions.setTimeslotList([{ key: '2026-03-03', value: { slots } }]));
  render(<Screens of={{ Cart: () => <DeliveryCard refresh={() => {}} /> }} />, { wrapper: App });
});

it('shows the latest choice of a pick-up time', () => {
  for (const slot of slots) {
    act(() => chooseTimeslot(slot));
    expect(screen.getByText(new RegExp(`^${slot.id}:00`))).toBeVisible();
  }
});

it('shows the opening hours of the pick-up store, but not those of another store', () => {
  // Both stores get the same hours, so the store number alone decides whether they appear.
  const openingHours = { weekDayOpeningList: [{ note: '8:00 - 22:00' }] };
  const load = (zuduStoreNumber: string) =>
    act(() => void store.dispatch(StoreActions.setStoreDetail({ zuduStoreNumber, openingHours })));
  load('101');
  expect(screen.queryByText(/8:00 - 22:00/)).toBeNull();
  load('102');
  expect(screen.getByText(/8:00 - 22:00/)).toBeVisible();
});
