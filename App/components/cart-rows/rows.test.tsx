import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider, useSelector } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { batchAddProduct } from '@/components/cart/batchAddProduct';
import { donate } from '@/components/cart/donate';
import { OverlayHost } from '@/components/popup/Overlays';
import { SheetHost } from '@/components/sheet/SheetHost';
import { NavigationService } from '@/navigation/NavigationService';
import BaseActions from '@/store/base/slice';
import { quantityOf } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';
import { getDeliveriesGroup } from '@/utils/cart/deliveryGroups';
import { TestIds } from '@/utils/testIds';
import { mockKeyboard } from '../../../tests/keyboard';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { goShopping } from '../../../tests/shopper';
import { CartItemSwipe } from './CartItemSwipe';
import { cartRows } from './cartRows';
import * as LinePrices from './LinePrices';
import { RowSettingsContext } from './RowSettings';

// `UnitPrice` renders whenever its row does, so its calls count the renders of each row.
vi.mock('./LinePrices', async (original) => {
  const prices = await original<typeof LinePrices>();
  return { ...prices, UnitPrice: vi.fn(prices.UnitPrice) };
});

const [MILK, OATS] = ['301000', '902600'];
const shop = openSandbox();
let session: Awaited<ReturnType<typeof goShopping>>;
const metrics = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, right: 0, bottom: 0, left: 0 } };

function Lines() {
  const entries = useSelector(({ cart }: RootState) => cart.currentCart.entries);
  const errors = useSelector(({ cart }: RootState) => cart.validateCartResponse);
  return getDeliveriesGroup({ entries }).map(({ name, isFA, entries: lines }) => (
    <CartItemSwipe key={name} isFA={isFA} rows={cartRows(lines, { isFA, validateCartResponse: errors })} />
  ));
}

async function open({ isMember = true, config = {} }: { isMember?: boolean; config?: Record<string, boolean> } = {}) {
  session = await goShopping(shop, { isMember, lines: { [MILK]: 3, [OATS]: 1 } });
  session.dispatch(BaseActions.setIsLogin(isMember));
  session.dispatch(
    BaseActions.getBuConfigFromCmsSuccess({ config: { ENABLE_EDIT_CART_QUANTITY_NEW_LAYOUT: true, ...config } }),
  );
  render(
    <Provider store={session.store}>
      <SafeAreaProvider initialMetrics={metrics}>
        <OverlayHost>
          <SheetHost>
            <Screens of={{ Cart: Lines, Login: null, CartEdit: null }} />
          </SheetHost>
        </OverlayHost>
      </SafeAreaProvider>
    </Provider>,
  );
}

const fields = () => screen.getAllByRole<HTMLInputElement>('textbox', { name: /Milk/ });
const field = () => fields()[0] as HTMLInputElement;
function type(text: string, input = field()) {
  fireEvent.focus(input);
  fireEvent.change(input, { target: { value: text } });
  fireEvent.blur(input);
}
const routes = () => NavigationService.navigationRef.getRootState()?.routes.map(({ name }) => name);

it.each([
  ['a new number', '5', 5],
  ['more than is in stock, which becomes the stock', '999', 24],
  ['full-width digits and a space, as Chinese keyboards type them', ' ５', 5],
  ['nothing', '', 3],
  ['something other than a number', '2x', 3],
  ['zero, which removes the line', '0', undefined],
])('handles a typed quantity: %s', async (_, text, quantity) => {
  await open();
  type(text);
  await waitFor(async () => expect((await session.held())[MILK]).toBe(quantity));
  const said = quantity === 3 ? [] : [quantity ? 'Quantity changed' : 'Removed from your cart'];
  await waitFor(() => expect(session.said).toEqual(said));
});

it("leaves the field when Android's back key closes the keyboard, so that the next number replaces the old one", async () => {
  const keyboard = mockKeyboard();
  await open();
  act(() => field().focus());
  fireEvent.change(field(), { target: { value: '5' } });
  keyboard.hide();
  expect(field()).not.toHaveFocus();
  await waitFor(async () => expect((await session.held())[MILK]).toBe(5));
});

it('applies only the first of two taps on the list of quantities, which is already sliding away', async () => {
  await open();
  fireEvent.click(screen.getAllByRole('button', { name: /Choose a quantity, .*Milk/ })[0] as HTMLElement);
  const [remove, , two] = await screen.findAllByRole('radio');
  act(() => {
    two?.click();
    remove?.click();
  });
  await shop.finish();
  expect((await session.held())[MILK]).toBe(2);
});

it('saves the typed quantity when the back key closes the page', async () => {
  await open();
  fireEvent.focus(field());
  fireEvent.change(field(), { target: { value: '5' } });
  act(() => NavigationService.navigationRef.resetRoot({ routes: [{ name: 'Login' }] }));
  expect(screen.queryByRole('textbox', { name: /Milk/ })).toBeNull();
  await waitFor(async () => expect((await session.held())[MILK]).toBe(5));
});

it('keeps a number that is being typed when the line loses its last offer', async () => {
  await open();
  fireEvent.change(field(), { target: { value: '5' } });
  const { currentCart } = session.cart();
  const entries = currentCart.entries?.map((line) => ({ ...line, appliedPromotions: [] }));
  act(() => void session.dispatch(CartActions.setCurrentCart({ ...currentCart, entries })));
  expect(field().value).toBe('5');
});

it('re-renders only the line that has changed', async () => {
  await open();
  const draw = vi.mocked(LinePrices.UnitPrice);
  draw.mockClear();
  type('5');
  await waitFor(async () => expect(session.said).toEqual(['Quantity changed']));
  const renderedCodes = draw.mock.calls.map(([{ line }]) => line.product?.code);
  expect([renderedCodes.includes(MILK), renderedCodes.includes(OATS)]).toEqual([true, false]);
});

it('shows the chosen quantity while it is being saved, and the old one again if that fails', async () => {
  await open();
  shop.failure = 'status=500&path=/entries';
  type('6');
  expect(field().value).toBe('6');
  await waitFor(() => expect(field().value).toBe('3'));
  expect(session.said).toHaveLength(1);
  expect(session.said[0]).not.toBe('Quantity changed');
});

it('also shows the chosen quantities while they are being saved if some items are donated', async () => {
  await open();
  await act(() => donate(MILK, 2));
  type('5');
  type('4', screen.getByRole('textbox', { name: /Milk.*food bank/ }));
  const shown = () => fields().map(({ value }) => value);
  expect(shown()).toEqual(['5', '4']);
  await waitFor(() => expect(session.cart().pendingChanges).toEqual([]));
  expect(shown()).toEqual(['5', '4']);
});

it('follows a change made elsewhere, even if the line has a stepper', async () => {
  await open({ config: { ENABLE_EDIT_CART_QUANTITY_NEW_LAYOUT: false } });
  const shown = () =>
    screen.getAllByRole('button', { name: /^Quantity \d+, .*Milk/ }).map((button) => button.textContent);
  expect(shown()).toEqual(['3', '3']);
  act(() => batchAddProduct({}, { itemCode: MILK, quantity: 5 }, {}));
  const lineOf = () => session.cart().currentCart.entries?.find(({ product }) => product?.code === MILK);
  await waitFor(() => expect([lineOf()?.quantity, session.cart().pendingChanges]).toEqual([5, []]));
  await waitFor(() => expect(shown()).toEqual(['5', '5']));
});

it('removes a line from the cart only once it is on a list, and keeps it if that fails', async () => {
  await open();
  const move = async () => {
    await act(async () => fireEvent.click(screen.getByRole('button', { name: /^Move to a list.*Milk/ })));
    const lists = await screen.findAllByTestId(TestIds.btnShowWishlist);
    // The default list is below the member's own.
    expect(lists.map((list) => list.textContent)).toEqual(['Picnic', 'My listDefault']);
    await act(async () => fireEvent.click(lists[0] as HTMLElement));
  };
  shop.failure = 'status=500&path=/wishlist/WL';
  await move();
  await waitFor(() => expect(session.said).toHaveLength(1));
  expect(await session.held()).toHaveProperty(MILK);

  shop.failure = '';
  shop.requests.length = 0;
  await act(async () => fireEvent.click(screen.getAllByTestId(TestIds.btnShowWishlist)[0] as HTMLElement));
  await waitFor(() => expect(session.said.slice(1)).toEqual(['Moved to your list']));
  const sent = shop.requests.filter(({ method }) => method !== 'GET').map(({ url }) => new URL(url).pathname);
  expect(sent.filter((path) => /entries/.test(path)).map((path) => /wishlist|carts/.exec(path)?.[0])).toEqual([
    'wishlist',
    'carts',
  ]);
  expect(await session.held()).toEqual({ [OATS]: 1 });
});

it('asks guests to log in before they can move a line to a list', async () => {
  await open({ isMember: false });
  fireEvent.click(screen.getByRole('button', { name: /^Move to a list.*Milk/ }));
  expect(routes()).toEqual(['Cart', 'Login']);
});

it('explains a quantity that the shop has reduced, unless the missing items were added since', async () => {
  await open();
  const shortened = [
    { product: { code: MILK }, originQuantity: 5, quantity: 3 },
    { product: { code: OATS }, originQuantity: 5, quantity: 24 },
  ];
  render(
    <Provider store={session.store}>
      <RowSettingsContext value={{ insufficientStockProducts: shortened }}>
        <Screens of={{ Cart: Lines }} />
      </RowSettingsContext>
    </Provider>,
  );
  const hints = screen.getAllByTestId(TestIds.cartTextInsufficientStockHint).map((hint) => hint.textContent);
  expect(hints).toEqual(['2 fewer, because there was not enough in stock']);
});

it('opens the edit screen with the first change if quantities are edited there', async () => {
  await open({ config: { ENABLE_EDIT_CART_QUANTITY_NEW_LAYOUT: false } });
  const [line] = screen.getAllByTestId(TestIds.viewProductCard).filter((card) => card.textContent.includes('Milk'));
  fireEvent.click(within(line as HTMLElement).getByRole('button', { name: /^One more, .*Milk/ }));
  expect(routes()).toEqual(['Cart', 'CartEdit']);
  expect(NavigationService.navigationRef.getCurrentRoute()?.params).toMatchObject({
    action: { updateQuantity: { productCode: MILK, qty: 4, qtyRaw: 3 } },
  });
  expect(await session.changes()).toEqual([]);
});

it('batches taps on a swiped line, sends them when the page is left, and drops them on removal', async () => {
  await open({ config: { ENABLE_EDIT_CART_QUANTITY_NEW_LAYOUT: false } });
  const more = () => {
    const [, hidden] = screen.getAllByRole('button', { name: /^One more/ }).slice(-2);
    fireEvent.click(hidden as HTMLElement);
  };
  more();
  more();
  expect(await session.changes()).toEqual([]);
  act(() => NavigationService.navigate('Login'));
  await waitFor(async () => expect((await session.held())[MILK]).toBe(5));
  act(() => NavigationService.goBack());
  await waitFor(() => expect(session.cart().updatingProduct).toBe(false));
  more();
  fireEvent.click(screen.getByRole('button', { name: /^Remove, .*Milk/ }));
  await waitFor(async () => expect(await session.held()).toEqual({ [OATS]: 1 }));
  await new Promise((resolve) => setTimeout(resolve, 1500));
  expect(await session.held()).toEqual({ [OATS]: 1 });
});

it('opens the products of an offer that a line has just missed', async () => {
  await open();
  const { currentCart } = session.cart();
  const missedOfferMessages = [{ promotionCode: 'SUMMER', title: 'Two for one' }];
  const entries = currentCart.entries?.map((line) => ({ ...line, missedOfferMessages }));
  act(() => void session.dispatch(CartActions.setCurrentCart({ ...currentCart, entries })));
  fireEvent.click(screen.getByRole('button', { name: /^Almost there.*Milk/ }));
  const push = vi.spyOn(NavigationService, 'push').mockReturnValueOnce();
  fireEvent.click(await screen.findByRole('link', { name: /Two for one/ }));
  expect(push).toHaveBeenCalledWith('ProductListing', { categoryCode: 'SUMMER', filterType: 'promoType' });
});

it.each([
  ['an order', 'PurchasedItem', '5 > 3', ['$50.00>$30.00', 'Add to cart, Tofu']],
  ['a shared list', 'ShareList', '5 > 3', ['$50.00>$30.00']],
] as const)('shows the lines of %s as read-only', async (_, comeFrom, pieces, shown) => {
  await open();
  const line = {
    entryNumber: 0,
    quantity: 5,
    purchasedQuantity: 5,
    purchasedFulfilledQty: 3,
    purchasedTotalPrice: { value: 50 },
    purchasedFulfilledAmount: { value: 30 },
    appliedPromotions: [{ message: 'Two for one' }],
    product: { code: 'tofu', name: 'Tofu', zuduPrice: { value: 10 } },
  };
  const Order = () => (
    <RowSettingsContext value={{ comeFrom }}>
      <CartItemSwipe rows={cartRows([line], { isOrdered: comeFrom === 'PurchasedItem' })} />
    </RowSettingsContext>
  );
  render(
    <Provider store={session.store}>
      <Screens of={{ OrderDetail: Order }} />
    </Provider>,
  );
  const card = screen.getByRole('link', { name: 'Tofu' }).closest('[data-testid=btnCartProduct]') as HTMLElement;
  expect(card).toHaveTextContent(pieces);
  expect(card).toHaveTextContent(shown[0]);
  const buttons = within(card)
    .queryAllByRole('button')
    .map((button) => button.getAttribute('aria-label'));
  expect([buttons, within(card).queryByRole('textbox')]).toEqual([shown.slice(1), null]);
});

it('never counts free items as bought while a quantity is being saved', async () => {
  await open();
  session.dispatch(
    BaseActions.getBuConfigFromCmsSuccess({
      CHECKOUT: { ENABLE_FREEBIE_QUANTITY: true },
      config: { ENABLE_EDIT_CART_QUANTITY_NEW_LAYOUT: true },
    }),
  );
  const { currentCart } = session.cart();
  const entries = currentCart.entries?.map((line) => ({ ...line, userAddedQuantity: 1, autoAddedQuantity: 2 }));
  act(() => void session.dispatch(CartActions.setCurrentCart({ ...currentCart, entries })));
  act(() => batchAddProduct({}, { itemCode: MILK, quantity: 4 }));
  expect(field().value).toBe('2');
  type('5');
  expect([field().value, quantityOf(session.store.getState(), MILK)]).toEqual(['5', 7]);
});

it('marks a free gift that is sold out, also in shops with a section for the gifts of other carts', async () => {
  await open({ config: { ENABLE_SHOPPING_CART_FREE_GIFT_SECTION: true } });
  const { currentCart } = session.cart();
  const soldOut = { stock: { stockLevelStatus: 'outOfStock' }, code: 'tofu' };
  const entries = [{ quantity: 1, isGwp: true, totalPrice: { value: 0 }, product: soldOut }];
  act(() => void session.dispatch(CartActions.setCurrentCart({ ...currentCart, entries })));
  expect(screen.getByText('No longer available')).toBeVisible();
});
