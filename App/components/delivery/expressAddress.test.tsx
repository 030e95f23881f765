import { beforeEach, expect, it, vi } from 'vitest';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import { isExpressNow } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { backToStandardMode } from '@/store/express/backToStandardMode';
import { MemberStore } from '@/utils/MemberStore';
import { openSandbox } from '../../../tests/sandbox';
import { CHAN } from '../../../tests/session';
import { goShopping } from '../../../tests/shopper';
import { chooseExpressAddress } from './expressAddress';

const shop = openSandbox();
let session: Awaited<ReturnType<typeof goShopping>>;
const ways: string[] = [];
vi.spyOn(NavigationService, 'goBack').mockImplementation(() => void ways.push('back'));
vi.spyOn(NavigationService, 'popToHomeTab').mockImplementation(() => {});
vi.spyOn(NavigationService, 'jump').mockImplementation(({ name }) => void ways.push(name));
const home = { id: '8800001' };

beforeEach(async () => {
  session = await goShopping(shop, { isMember: true });
  ways.length = 0;
  await MemberStore.clear();
});

it.each(['/addresses/validate', '/addresses/delivery'])(
  'does not report an address as out of reach when the response of %s is lost',
  async (path) => {
    shop.failure = `lost=1&path=${path}`;
    chooseExpressAddress(home, 'Tab');
    await vi.waitFor(() => expect(session.said).toEqual([I18n.t('generalErrorMessage')]));
    expect(ways).toEqual([]);
  },
);

it.each([
  ['ExpressCart', 'back'],
  ['Tab', 'ExpressTabs'],
])('continues only once from %s when a valid address is tapped twice', async (comeFrom, way) => {
  chooseExpressAddress(home, comeFrom);
  chooseExpressAddress(home, comeFrom);
  await vi.waitFor(() => expect(ways).toEqual([way]));
  expect(shop.requests.filter(({ url }) => url.includes('/addresses/validate'))).toHaveLength(1);
  expect(await MemberStore.getItem('EXPRESS_DEFAULT_ADDRESS')).toContain(home.id);
});

it.each([
  ['outside the delivery area', 'E140004', () => '/addresses/validate'],
  [
    'of a store that is fully booked for two days',
    'E119016',
    () => `/carts/${session.cart().currentCart.code}/validate`,
  ],
  ['that the cart rejects', 'E110030', () => '/addresses/delivery'],
])('shows a message for an address %s, and stays on the page', async (_, code, path) => {
  shop.failure = `code=${code}&path=${path()}`;
  chooseExpressAddress(home, 'Tab');
  await vi.waitFor(() => expect(session.said).toHaveLength(1));
  expect([ways, await MemberStore.getItem('EXPRESS_DEFAULT_ADDRESS')]).toEqual([[], null]);
  // The next tap works again.
  shop.failure = '';
  await vi.waitFor(() => {
    chooseExpressAddress(home, 'Tab');
    expect(ways).not.toEqual([]);
  });
});

it.each([
  ['it has been deleted on another phone', { id: 'deleted' }, '', () => I18n.t('generalErrorMessage')],
  ['the cart no longer exists', home, 'code=E111033&path=/addresses/delivery', () => 'Asked for E111033'],
])('does not call an address out of reach if %s', async (_, address, failure, message) => {
  shop.failure = failure;
  chooseExpressAddress(address, 'Tab');
  await vi.waitFor(() => expect(session.said).toHaveLength(1));
  await shop.rest();
  expect([session.said, ways]).toEqual([[message()], []]);
});

it('changes nothing if the shopper has left the express shop in the meantime', async () => {
  session.dispatch(CartActions.getExpressCart());
  await vi.waitFor(() => expect(isExpressNow(session.store.getState())).toBe(true));
  shop.failure = 'delay=300&path=/addresses/validate';
  chooseExpressAddress(home, 'Tab');
  await new Promise<void>((left) => void backToStandardMode(left));
  shop.requests.length = 0;
  await shop.rest();
  expect(shop.requests.filter(({ url }) => /addresses\/delivery|deliverymode/.test(url))).toEqual([]);
  expect(ways).toEqual([]);
});

it('after a slow check, neither closes the page that the shopper has gone back to nor replaces their next choice', async () => {
  const { navigationRef } = NavigationService;
  let key = 'list';
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  vi.spyOn(navigationRef, 'getRootState').mockReturnValue({ routes: [] } as never);
  vi.spyOn(navigationRef, 'getCurrentRoute').mockImplementation(() => ({ key, name: 'Explore' }));
  const office = { id: 'office', area: 'KLN', district: 'KWUNTONG' };
  shop.members.find(CHAN.username)?.addresses.push(office);
  const leaveDuringCheck = async () => {
    shop.failure = 'delay=200&path=/addresses/validate';
    chooseExpressAddress(home, 'Checkout');
    await new Promise((resolve) => setTimeout(resolve, 20));
    shop.failure = '';
  };
  await leaveDuringCheck();
  key = 'checkout';
  await shop.rest();
  expect(ways).toEqual([]);
  await leaveDuringCheck();
  key = 'list again';
  chooseExpressAddress(office, 'Checkout');
  await shop.rest();
  expect([session.cart().currentCart.deliveryAddress?.id, ways]).toEqual(['office', ['back']]);
});
