import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import type { TimeSlot } from '@/services/cart/records';
import AccountActions from '@/store/account/slice';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import CheckoutActions from '@/store/checkout/slice';
import { createSession } from '@/utils/base/Session';
import { App, store } from '../../../../tests/app';
import { BareStack } from '../../../../tests/BareStack';
import { DeliveryAddress } from './DeliveryAddress';
import { DeliveryAddressCC } from './DeliveryAddressCC';
import { DeliveryAddressExpress } from './DeliveryAddressExpress';
import { DeliveryTimeslot } from './DeliveryTimeslot';
import { DeliveryUnClickable } from './DeliveryUnClickable';
import { firstLink, RecycleCampaign } from './RecycleCampaign';

const HOME = { code: 'HomeDelivery-zuvar', type: 'HOME' };
const STORE = { code: 'PickupStandardDelivery-zuvar', type: 'PICKUP_MIXED' };
const address = { id: '1', displayAddress3: '8 Larchwood Street', addressSource: 'K7_AUTO_CONVERT_UNCONFIRMED' };
const slot = (id: string, status: string): TimeSlot => ({
  id,
  status,
  startDate: '2024-03-02T02:00:00Z',
  endDate: '2024-03-02T04:00:00Z',
  quotaDate: '2024-03-01T16:00:00Z',
});
const free = slot('a', 'AVAILABLE');
const taken = slot('b', 'FULL');

beforeEach(() => {
  store.dispatch(BaseActions.memberLeft());
  store.dispatch(BaseActions.setSession(createSession({ lang: 'EN' })));
});
const opened = vi.fn();
const show = (element: ReactElement) =>
  render(
    <App>
      <NavigationContainer onStateChange={(state) => opened(state?.routes.at(-1)?.name)}>
        <BareStack.Navigator>
          <BareStack.Screen name="Checkout">{() => element}</BareStack.Screen>
          <BareStack.Screen name="TimeslotSelect">{() => null}</BareStack.Screen>
          <BareStack.Screen name="AddressAdd">{() => null}</BareStack.Screen>
        </BareStack.Navigator>
      </NavigationContainer>
    </App>,
  );

it.each([
  ['a free timeslot', HOME, [free], free, '2024/03/02 (SAT) 10:00 - 12:00', true],
  ['all timeslots taken', HOME, [taken], {}, 'All times are taken', false],
  ['no timeslots', HOME, [], {}, 'No time available', true],
  ['timeslots that failed to load', HOME, undefined, {}, 'The times could not be loaded. Try again.', true],
  ['no timeslot chosen', HOME, [free], {}, 'Choose a time', true],
  ['a pick-up time', STORE, [taken, free], free, '2024/03/02 (SAT) 10:00 - 12:00', undefined],
  ['no free pick-up time', STORE, [taken], {}, 'This store has no pick-up times left', undefined],
  ['a pick-up time that the shop sets later', STORE, [], {}, 'We will tell you when your order is ready', undefined],
  ['pick-up times that failed to load', STORE, undefined, {}, 'Could not load. Try again', undefined],
])(
  'with %s, shows when an order arrives and whether the timeslot can be changed',
  (_, deliveryMode, slots, chosen, text, canOpen) => {
    store.dispatch(CartActions.setCurrentCart({ code: '1', deliveryMode, deliveryAddress: address }));
    store.dispatch(AccountActions.setAddressList([address]));
    const days = slots?.length ? [{ key: '2024-03-02', value: { slots } }] : [];
    store.dispatch(CartActions.getTimeslotListSuccess(days, slots && { isAvailable: true }));
    opened.mockClear();
    show(<DeliveryTimeslot selectedDeliveryTimeSlot={chosen} onSelectTimeSlot={() => undefined} />);
    fireEvent.click(screen.getByText(text));
    expect(opened.mock.calls).toEqual(canOpen ? [['TimeslotSelect']] : []);
  },
);

it.each([
  ['while the cart is loading', undefined, undefined, true, []],
  ['without any address', undefined, [], false, ['Add a delivery address']],
  ['before an address is chosen', undefined, [address], false, ['Add a delivery address']],
  ['as soon as the cart has an address', address, undefined, true, [/8 Larchwood Street/]],
])('shows the address or a button to add one, %s', (_, deliveryAddress, list, isLoading, texts) => {
  store.dispatch(CartActions.setCurrentCart({ code: '1', deliveryMode: HOME, deliveryAddress }));
  if (list) store.dispatch(AccountActions.setAddressList(list));
  store.dispatch(CartActions.setCartLoadingApi(isLoading));
  for (const Address of [DeliveryAddress, DeliveryAddressExpress]) {
    const { unmount } = show(<Address isClickFromCheckOutPage isLoading={isLoading && !deliveryAddress} />);
    const found = ['Add a delivery address', /8 Larchwood Street/].filter((text) => screen.queryByText(text));
    expect(found.map(String)).toEqual(texts.map(String));
    unmount();
  }
});

it('asks the shopper to check a converted address, if the shop has enabled this', () => {
  store.dispatch(CartActions.setCurrentCart({ code: '1', deliveryMode: HOME, deliveryAddress: address }));
  const { unmount } = show(<DeliveryAddress />);
  expect(screen.queryByTestId('mixModeViewSmartAddressBanner')).toBeNull();
  unmount();
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ ADDRESS: { SMART_ADDRESS_ENABLED: true } }));
  show(<DeliveryAddress />);
  opened.mockClear();
  fireEvent.click(screen.getByTestId('mixModeViewSmartAddressBanner'));
  expect(opened).toHaveBeenCalledWith('AddressAdd');
});

it('requests bottle recycling only for the current order', () => {
  const isWanted = () => store.getState().checkout.needRecycle;
  store.dispatch(CheckoutActions.getPlasticBottleRecycleContentSuccess([undefined, { title: 'More' }]));
  const first = show(<RecycleCampaign />);
  fireEvent.click(screen.getByRole('checkbox'));
  expect(isWanted()).toBe(true);
  first.unmount();
  expect(isWanted()).toBe(false);

  show(<RecycleCampaign />);
  fireEvent.click(screen.getByRole('checkbox'));
  fireEvent.click(screen.getByTestId('checkoutButtonCampaignClose'));
  expect([isWanted(), screen.queryByRole('checkbox')]).toEqual([false, null]);
});

it.each([
  [
    'See <a class="x" href="/en/bottles">how</a> or <a href="/other">that</a>',
    `${EnvConfig.WEBSITE_K7_URL}/en/bottles`,
  ],
  ['<a href=\'en/b?x="1"\'>how</a>', `${EnvConfig.WEBSITE_K7_URL}/en/b?x="1"`],
  ['<a href="https://larchmart.example/b">how</a>', 'https://larchmart.example/b'],
])('finds the URL of the first link in %s', (html, page) => {
  expect(firstLink(html)).toBe(page);
});

it.each([
  [{ fastestDeliveryDate: '2024-03-02T02:00:00Z' }, true, '2024/03/02 (SAT)'],
  [{ flagshipStoreEarliestDelivery: '2024/03/05 (TUE)' }, false, '2024/03/05 (TUE)'],
  // Suppliers that deliver themselves have their own date, so the flagship store's is ignored.
  [{ flagshipStoreEarliestDelivery: '2024/03/05 (TUE)' }, true, 'Ask them'],
  [{}, false, 'Ask them'],
])('with %o, shows when a supplier delivers', (days, isSuppliers, text) => {
  const consignmentDeliveries = [{ supplier: { code: isSuppliers ? 'GIFT' : 'BOOKS' }, rozoravoDelivery: false }];
  store.dispatch(CartActions.setCurrentCart({ code: '1', consignmentDeliveries }));
  show(<DeliveryUnClickable title="By Gift Lane" cardViewMsg="Ask them" groupItem={{ code: 'GIFT' }} {...days} />);
  expect(screen.getByText(text)).toBeVisible();
});

it.each([
  ['EN', 'Siu Man Chan'],
  ['ZT', 'Chan Siu Man'],
] as const)('shows the recipient’s name in the order that is usual in %s', (lang, name) => {
  store.dispatch(BaseActions.setSession(createSession({ lang })));
  store.dispatch(AccountActions.setCNCRecipientInfo({ firstName: 'Siu Man', lastName: 'Chan' }));
  show(<DeliveryAddressCC />);
  expect(screen.getByText(name)).toBeVisible();
});
