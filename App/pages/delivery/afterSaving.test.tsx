import { beforeEach, expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { UserApi } from '@/services/account/UserApi';
import CartActions from '@/store/cart/slice';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import { continueWithNewAddress, continueWithEditedAddress } from './afterSaving';

const shop = openSandbox();
let session: Awaited<ReturnType<typeof goShopping>>;
const ways: string[] = [];
for (const way of ['goBack', 'popTo', 'push', 'replace'] as const)
  vi.spyOn(NavigationService, way).mockImplementation((name?: unknown) => void ways.push([way, name].join(' ').trim()));

const HOME = '8800001';
beforeEach(async () => {
  session = await goShopping(shop, { isMember: true });
  ways.length = 0;
});
const left = () => vi.waitFor(() => expect(ways).not.toEqual([]));
const collect = () =>
  new Promise<void>((resolve) =>
    session.dispatch(CartActions.setPickUpStore({ storeId: 'LM101', zuduPayCollect: true }, resolve)),
  );
const wasSent = async () => (await session.changes()).some(([path]) => path === 'PUT /addresses/delivery');

it.each([
  ['the address book', { comeFrom: 'addAddress' }, false, 'goBack'],
  ['the selector of the home page', { comeFrom: 'homePage' }, false, 'goBack'],
  ['the cart', { comeFrom: 'Cart' }, true, 'popTo Cart'],
  ['the button to the checkout', { comeFrom: 'CART_PAGE_FOOTER' }, true, 'goBack'],
  ['the checkout', { comeFrom: 'Checkout' }, true, 'replace TimeslotSelect'],
])('continues on the right page after adding an address from %s', async (_, params, isForCart, way) => {
  continueWithNewAddress({ id: HOME }, params);
  await left();
  expect([ways, await wasSent()]).toEqual([[way], isForCart]);
});

it('adds the held product once, and returns to the page where it was tapped', async () => {
  session.dispatch(CartActions.setAddItemCache({ itemCode: '301000', quantity: 2 }));
  session.dispatch(CartActions.setCurrentPage({ name: 'ProductDetail', params: { itemCode: '301000' } }));
  continueWithNewAddress({ id: HOME }, { comeFrom: 'Cart' });
  await left();
  expect([ways, session.cart().itemCache]).toEqual([['popTo ProductDetail'], {}]);
  await vi.waitFor(async () => expect(await session.held()).toEqual({ 301000: 2 }), 3000);
});

it('updates the cart with an edited address only if the cart is already delivered there', async () => {
  continueWithEditedAddress({ id: 'another' }, { comeFrom: 'homePage' });
  expect([ways, await session.changes()]).toEqual([['goBack'], []]);
  continueWithEditedAddress({ id: HOME }, {});
  await vi.waitFor(() => expect(ways).toHaveLength(2));
  expect(await wasSent()).toBe(true);

  await collect();
  shop.requests.length = 0;
  continueWithEditedAddress({ id: HOME }, { comeFrom: 'cart' });
  expect([ways.length, await session.changes()]).toEqual([3, []]);
});

it.each([
  ['keeps the chosen delivery time if only the recipient was corrected', { mobileNumber: '61234567' }, 'saturday'],
  ['clears the chosen delivery time if the street was corrected', { streetName: '5 Quay Street' }, ''],
])('%s', async (_, correction, timeslotId) => {
  const before = (await UserApi.getAddressList('current')).data.addresses?.[0] ?? {};
  session.dispatch(CartActions.setTimeslotId('saturday'));
  await UserApi.updateAddress(HOME, 'current', correction);
  const { district, streetName, mobileNumber } = before;
  const form = { id: HOME, district, streetName, mobileNumber, ...correction };
  continueWithEditedAddress(form, { addressData: before });
  await left();
  expect(session.cart().currentCart.deliveryAddress).toMatchObject(correction);
  expect(session.cart().timeslotId).toBe(timeslotId);
});

it('stays on the form with a message if the cart does not take over a corrected address', async () => {
  shop.failure = 'code=E120001&path=/addresses/delivery';
  continueWithEditedAddress({ id: HOME }, { comeFrom: 'Checkout' });
  await vi.waitFor(() => expect(session.said).toHaveLength(1));
  await shop.rest();
  expect(ways).toEqual([]);
});
