import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { beforeEach, expect, it, vi } from 'vitest';
import { OverlayHost } from '@/components/popup/Overlays';
import { Popup } from '@/components/popup/Popup';
import { currentRoute, NavigationService } from '@/navigation/NavigationService';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import { continueAfterLogin, type LoginScreenParams } from '@/store/account/continueAfterLogin';
import BaseActions from '@/store/base/slice';
import WishListActions, { INITIAL_STATE } from '@/store/wishlist/slice';
import { TestIds } from '@/utils/testIds';
import { AddToModalForm, Heart } from '.';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { logIn } from '../../../tests/session';
import { goShopping } from '../../../tests/shopper';
import type { HeartProps } from './Heart';

const TEA = '902600';
const shop = openSandbox();
let session: Awaited<ReturnType<typeof goShopping>>;
const metrics = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, right: 0, bottom: 0, left: 0 } };

function Shelf(heart: Partial<HeartProps>) {
  const [showModal, setShowModal] = useState(false);
  const [itemCode, setItemCode] = useState('');
  return (
    <>
      <Heart data={{ code: `BP_${TEA}` }} {...heart} setShowModal={setShowModal} setItemCode={setItemCode} />
      <AddToModalForm itemCode={itemCode} showModal={showModal} setShowModal={setShowModal} />
    </>
  );
}
async function open({ isMember = true, ...heart }: Partial<HeartProps> & { isMember?: boolean } = {}) {
  session = await goShopping(shop, { isMember });
  session.dispatch(BaseActions.setIsLogin(isMember));
  render(
    <Provider store={session.store}>
      <SafeAreaProvider initialMetrics={metrics}>
        <OverlayHost>
          <Screens of={{ ProductListing: () => <Shelf {...heart} />, Login: null }} />
        </OverlayHost>
      </SafeAreaProvider>
    </Provider>,
  );
  await act(async () => fireEvent.click(screen.getByTestId(TestIds.btnPdpWishlist)));
}
const rows = () => screen.findAllByTestId(TestIds.btnShowWishlist);

beforeEach(() => vi.restoreAllMocks());

it('shows the current lists, and adds the product to the selected one', async () => {
  await open();
  const adding = vi.spyOn(WishlistApi, 'addItemToWishlist');
  expect((await rows()).map(({ textContent }) => textContent)).toEqual(['My list', 'Picnic']);
  fireEvent.click(screen.getByText('Picnic'));
  await waitFor(() => expect(session.said).toEqual(['Saved to your list']));
  expect(adding).toHaveBeenCalledWith({ wishlistCode: 'WL1002', productCode: TEA });
  await waitFor(() => expect(screen.queryByTestId(TestIds.viewAddToWishlist)).toBeNull());
  expect(session.overlay.isOpen).toBe(false);
});

it.each([
  ['that the list is full', { code: 340005, message: '' }, 'Please take something off the list first.'],
  [
    'that the list is full if only the list of errors has the code',
    { message: '', data: { errors: [{ msgCode: '340005' }] } },
    'Please take something off the list first.',
  ],
  [
    'why it was refused',
    { message: '', data: { errors: [{ msgCode: 'E150110' }] } },
    expect.stringContaining('150110'),
  ],
])('says %s', async (_, refusal, text) => {
  await open();
  vi.spyOn(WishlistApi, 'addItemToWishlist').mockRejectedValue(refusal);
  fireEvent.click((await rows())[0] as HTMLElement);
  await waitFor(() => expect(session.said).toEqual([text]));
  expect(session.overlay.isOpen).toBe(false);
});

it('shows an error instead of an empty sheet when the lists fail to load', async () => {
  vi.spyOn(WishlistApi, 'getDefaultWishList').mockRejectedValue({ message: '' });
  vi.spyOn(WishlistApi, 'getWishList').mockRejectedValue({ message: '' });
  await open();
  await waitFor(() => expect(session.said).toHaveLength(1));
  expect(screen.queryByTestId(TestIds.viewAddToWishlist)).toBeNull();
  vi.restoreAllMocks();
  await act(async () => fireEvent.click(screen.getByTestId(TestIds.btnPdpWishlist)));
  expect(await rows()).toHaveLength(2);
});

it('with onClickWishList, opens automatically once the lists have loaded', async () => {
  const setShowModal = vi.fn();
  session = await goShopping(shop, { isMember: true });
  render(
    <Provider store={session.store}>
      <AddToModalForm onClickWishList showModal={false} setShowModal={setShowModal} />
    </Provider>,
  );
  await waitFor(() => expect(setShowModal.mock.calls).toEqual([[true]]));
});

it('adds the product to a new list even if the lists cannot be reloaded', async () => {
  const adding = vi.spyOn(WishlistApi, 'addItemToWishlist');
  const asking = vi.spyOn(Popup, 'WishlistConfirm').mockReturnValue(undefined);
  await open();
  fireEvent.click(await screen.findByTestId(TestIds.btnCreateNewList));
  const hidden = vi.fn();
  const name = (text: string) => act(async () => asking.mock.lastCall?.[0].onOk(hidden, { name: text }));
  await name('Picnic');
  expect([hidden.mock.calls.length, adding.mock.calls.length]).toEqual([0, 0]);

  vi.spyOn(WishlistApi, 'getWishList').mockRejectedValueOnce({ message: '' });
  await name('Soup & 麵');
  await waitFor(() => expect(adding).toHaveBeenCalledWith({ wishlistCode: expect.any(String), productCode: TEA }));
  expect(hidden).toHaveBeenCalledOnce();
  expect(session.said.at(-1)).toBe('You have a new list: “Soup & 麵”');
});

it('shows a message instead of asking for a name at the limit of ten lists', async () => {
  const asking = vi.spyOn(Popup, 'WishlistConfirm');
  await open();
  await rows();
  const lists = Array.from({ length: 11 }, (_, place) => ({ code: `WL${place}`, name: `${place}` }));
  await act(async () => session.dispatch(WishListActions.getWishListSuccess(lists)));
  fireEvent.click(screen.getByTestId(TestIds.btnCreateNewList));
  expect([asking.mock.calls, session.said]).toEqual([[], ['You can have up to 10 lists of your own.']]);
});

it.each([
  ['PromotionBrand', 'BrandProductListPage'],
  ['ProductDetailPage', 'ProductDetailPage'],
  [undefined, 'Others'],
])('sends a guest to the login, with cameFrom %s passed as %s', async (cameFrom, told) => {
  await open({ isMember: false, cameFrom });
  const { name, params } = NavigationService.navigationRef.getCurrentRoute() ?? {};
  expect([name, params]).toEqual([
    'Login',
    { name: 'ProductListing', page: 'ProductListing', itemCode: TEA, cameFrom: told, onSuccess: expect.any(Function) },
  ]);
});

it('opens the lists after a guest has logged in', async () => {
  await open({ isMember: false });
  await act(() => logIn(session.store));
  act(() => continueAfterLogin(currentRoute()?.params as LoginScreenParams));
  await rows();
  expect(currentRoute()?.name).toBe('ProductListing');
});

it('requests the default list only once, and clears the store when the member leaves', async () => {
  const asking = vi.spyOn(WishlistApi, 'getDefaultWishList');
  await open();
  await rows();
  await act(async () => session.dispatch(WishListActions.getWishListSuccess([])));
  await act(() => shop.rest());
  expect(asking).toHaveBeenCalledOnce();
  await act(async () => session.dispatch(BaseActions.memberLeft()));
  expect(session.store.getState().wishList).toEqual(INITIAL_STATE);
});
