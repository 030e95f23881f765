/*
 * Checks the main header against the app's store: a test dispatches state, renders the header as
 * the Home screen, then reads its texts or follows a tap. The screens that a tap opens are
 * replaced by one component that reports its route to a mock. The store is shared between the
 * tests and only partly set back. The last test checks the choice of tier icon without rendering.
 */
import { useRoute } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { FeatureFlags } from '@/config/FeatureFlags';
import { Images } from '@/images';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import StoreActions from '@/store/delivery/storeSlice';
import { TestIds } from '@/utils/testIds';
import { Screens } from '../../../tests/Screens';
import { TestProviders } from '../../../tests/TestProviders';
import MainHeader from './MainHeader';
import { tierIcon } from './tierIcon';

/**
 * Called on each render of an opened screen, so the tests look at the last call and not at the
 * number of calls.
 */
const opened = vi.fn();
function Opened() {
  const { name, params } = useRoute();
  opened(name, params);
  return null;
}
const App = ({ children }: PropsWithChildren) => <TestProviders store={store}>{children}</TestProviders>;
function open(comeFrom?: string) {
  const Home = () => <MainHeader comeFrom={comeFrom} />;
  return render(<Screens of={{ Home, Login: Opened, CashleafQrcode: Opened, Search: Opened, Delivery: Opened }} />, {
    wrapper: App,
  });
}
/**
 * Gives undefined for an element that isn't rendered, which the tests use to check that a line is
 * absent.
 */
const text = (id: string) => screen.queryByTestId(id)?.textContent;

const member = { uid: '1', defaultAddress: { firstName: 'Ann' } };
// Sets back the login, the cart and the mock. A test that depends on other state must dispatch it
// itself.
beforeEach(() => {
  store.dispatch(BaseActions.setIsLogin(false));
  store.dispatch(CartActions.setCurrentCart({ selectedDistrict: '', deliveryMode: { type: 'HOME' } }));
  opened.mockClear();
});
afterEach(() => void vi.restoreAllMocks());

it.each([
  ['homePage', 'Home'],
  ['Category', 'CategoryDetailPage'],
])('opens the login for guests from %s, and the member card for members', (comeFrom, cameFrom) => {
  const { unmount } = open(comeFrom);
  fireEvent.click(screen.getByRole('button', { name: 'Log in' }));
  expect(opened).toHaveBeenLastCalledWith('Login', { name: 'Explore', cameFrom });
  // Removes the guest's header, so that the next query searches the member's alone.
  unmount();

  // Nothing sets isLogin here: the test relies on the profile action to log the member in.
  store.dispatch(BaseActions.setProfileInfo(member));
  open(comeFrom);
  fireEvent.click(screen.getByRole('button', { name: /^Hello, Ann/ }));
  expect(opened).toHaveBeenLastCalledWith('CashleafQrcode', undefined);
});

it.each([
  ["by the account's name when the address has none", { firstName: 'Ann' }, 'Hello, Ann'],
  ['with no known name like a guest', {}, 'Log in'],
])('greets a member %s', (_, name, greeting) => {
  // The empty address is truthy, so this fails if the fallback looks at the address instead of the
  // name in it.
  store.dispatch(BaseActions.setProfileInfo({ uid: '1', defaultAddress: {}, ...name }));
  open();
  expect([text(TestIds.txtHomeHeaderGreeting), text(TestIds.txtPointBalance)]).toEqual([greeting, undefined]);
});

it('shows the delivery district or pick-up store, and opens the page to change it', () => {
  // The id is 'KT' but the cart says 'kt', so the lookup has to ignore case.
  const district = { fieldOptions: [{ id: 'KT', label: 'Kwun Tong' }] };
  store.dispatch(StoreActions.setRegionFieldOption({}, district));
  open();
  const shown = () => [text(TestIds.txtDeliveryMethodText), text(TestIds.txtDeliveryText)];
  const change = (cart: Parameters<typeof CartActions.setCurrentCart>[0]) =>
    act(() => void store.dispatch(CartActions.setCurrentCart(cart)));
  expect(shown()).toEqual(['Home delivery', undefined]);
  change({ selectedDistrict: 'kt', deliveryMode: { type: 'HOME' } });
  expect(shown()).toEqual(['Home delivery', 'Kwun Tong']);

  const collected = { selectedDistrict: '', deliveryMode: { type: 'PICKUP_IN_STORE' } };
  // With only a number in the cart, that number is shown until the name is known.
  change({ ...collected, pickupStore: { zuduStoreNumber: '1234' } });
  expect(shown()).toEqual(['Click & collect', '1234']);
  const lookedUp = (zuduStoreNumber: string, displayName: string) =>
    act(() => void store.dispatch(StoreActions.setStoreDetail({ zuduStoreNumber, displayName })));
  // Details of a different store must leave the text unchanged.
  lookedUp('9', 'Elsewhere');
  expect(shown()).toEqual(['Click & collect', '1234']);
  lookedUp('1234', 'Tai Koo');
  expect(shown()).toEqual(['Click & collect', 'Tai Koo']);
  // A name in the cart wins over the one looked up before.
  change({ ...collected, pickupStore: { zuduStoreNumber: '1234', displayName: 'Quarry Bay' } });
  expect(shown()).toEqual(['Click & collect', 'Quarry Bay']);

  fireEvent.click(screen.getByTestId(TestIds.btnDelivery));
  // The header was opened without comeFrom, hence the default 'homePage'.
  expect(opened).toHaveBeenLastCalledWith('Delivery', { comeFrom: 'homePage', isCCMethod: true });
});

it('shows the icon of the highest tier', () => {
  const diamond = { uid: 'diamond', crmSegmentCodes: ['11'] };
  const tiers = () =>
    [[], [{ uid: 'elite' }], [diamond], [diamond, { uid: 'vip' }], [{ uid: 'diamond' }]].map((userGroups) =>
      tierIcon({ userGroups }),
    );
  const { cfIconLottieView: basic, vipIconLottieView: vip, diamondIconLottieView: best } = Images;
  // With the flag off, diamond counts for nothing: alone it gives basic, beside vip it gives vip.
  // With the flag on it beats vip, but a diamond group without segment codes still gives basic.
  expect(tiers()).toEqual([basic, vip, basic, vip, basic]);
  vi.spyOn(FeatureFlags, 'enableDiamondLayout').mockReturnValue(true);
  expect(tiers()).toEqual([basic, vip, best, best, basic]);
});
