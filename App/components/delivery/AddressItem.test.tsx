import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { store } from '@/store';
import AccountActions from '@/store/account/slice';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import AddressItem, { type AddressItemProps } from './AddressItem';

const home = {
  id: 'home',
  titleCode: 'ms',
  firstName: 'Siu Man',
  lastName: 'Chan',
  mobileNumber: '51234567',
  displayAddress1: 'Hong Kong Island',
  displayAddress2: 'Eastern',
  displayAddress3: '8 Larchwood Street',
  displayAddress4: 'Flat B,12/F',
};

let asked: { type: string }[];
beforeEach(() => {
  asked = [];
  vi.spyOn(store, 'dispatch').mockImplementation((action) => {
    asked.push(action);
    return action;
  });
});
afterEach(() => void vi.restoreAllMocks());
const dispatchAll = (...actions: object[]) => {
  vi.mocked(store.dispatch).mockRestore();
  for (const action of actions) store.dispatch(action as never);
};

const show = (props: AddressItemProps) =>
  render(
    <Provider store={store}>
      <AddressItem data={home} editMode deleteItem={() => undefined} {...props} />
    </Provider>,
  );
const has = (id: string) => Boolean(screen.queryByTestId(id));

it.each([
  // The screen that opened the list, whether a tap selects the address, whether it can be deleted
  ['homePage', true, false],
  ['cart', true, false],
  ['Checkout', true, false],
  ['FlashSale', true, false],
  ['FlagshipStore', true, false],
  ['Category', true, false],
  ['selectModalHD', true, true],
  ['ExpressCart', false, false],
  ['Tab', false, false],
  ['ExpressCartEmptyDelivery', false, true],
  [undefined, false, true],
])('opened from %s, selects the address on a tap: %s, and can be deleted: %s', (comeFrom, chooses, canDelete) => {
  show({ comeFrom });
  fireEvent.click(screen.getByText(/8 Larchwood Street/));
  expect([asked.map(({ type }) => type), has('btnAddressRemove')]).toEqual([
    chooses ? ['SET_DELIVERY_ADDRESS'] : [],
    canDelete,
  ]);
});

it('only shows the address if it is not editable', () => {
  show({ showEdit: false, editMode: false, comeFrom: 'Checkout' });
  fireEvent.click(screen.getByText(/8 Larchwood Street/));
  expect([asked, screen.queryAllByRole('button'), screen.queryAllByRole('radio')]).toEqual([[], [], []]);
  expect(screen.getByTestId('txtPhoneNumber').textContent).toBe('5123 4567');
});

it('sends a cart to the new default address only once it is known not to be for pick-up', () => {
  show({});
  fireEvent.click(screen.getByTestId('btnSetDefaultAddress'));
  expect(asked.map(({ type }) => type)).toEqual(['GET_LATEST_CART']);
});

it('keeps a pick-up cart when the default address changes, unless a delivery address is being chosen', () => {
  dispatchAll(CartActions.setCurrentCart({ code: 'c', deliveryMode: { type: 'PICKUP_MIXED' } }));
  vi.spyOn(store, 'dispatch').mockImplementation((action) => {
    asked.push(action);
    return action;
  });
  const { unmount } = show({});
  fireEvent.click(screen.getByTestId('btnSetDefaultAddress'));
  expect(asked.map(({ type }) => type)).toEqual(['SET_DEFAULT_ADDRESS']);
  unmount();
  show({ comeFrom: 'homePage' });
  fireEvent.click(screen.getByRole('button', { name: /^Set as default/ }));
  expect(asked.map(({ type }) => type)).toEqual(['SET_DEFAULT_ADDRESS', 'SET_DELIVERY_ADDRESS', 'SET_DEFAULT_ADDRESS']);
});

it.each([
  ['EN', 'Ms Siu Man Chan'],
  ['ZT', 'Chan Siu Man Ms'],
] as const)('in %s, names the member %s, ticks the address of the cart, and opens its form', (lang, name) => {
  dispatchAll(
    AccountActions.setUserTitleFieldOptions([{ id: 'ms', label: 'Ms' }]),
    BaseActions.updateSession({ lang }),
    CartActions.setCurrentCart({ code: 'c', deliveryMode: { type: 'HOME' }, deliveryAddress: { id: 'home' } }),
  );
  const navigate = vi.spyOn(NavigationService, 'navigate').mockReturnValue(undefined);
  show({ comeFrom: 'cart' });
  expect(screen.getByRole('radio', { checked: true, name: new RegExp(`^${name}, Flat B`) })).toBeTruthy();
  fireEvent.click(screen.getByTestId('btnEditAddress'));
  expect(navigate).toHaveBeenCalledWith('AddressAdd', expect.objectContaining({ type: 'edit', addressData: home }));
});
