/*
 * Runs the path of a product that has to wait for a delivery place, against the app's store and a
 * sandbox shop. Each test empties `deliveryMode`, tries to add something so that it lands in the
 * cart's `itemCache`, and then calls `addHeldItem` itself, because navigation is mocked and no
 * screen asks the shopper. The adding continues after `addHeldItem` has returned, so the results
 * are polled with `vi.waitFor`.
 */
import { expect, it, vi } from 'vitest';
import { changeCartQuantity } from '@/components/product/cardActions';
import { NavigationService } from '@/navigation/NavigationService';
import { recorder } from '@/platform/recorder';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import AppStore from '@/store/AppStore';
import { quantityOf } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import { batchAddProduct } from './batchAddProduct';
import { donate } from './donate';
import { addHeldItem } from './heldItem';
import { promptForDeliveryIfNeeded } from './promptForDeliveryIfNeeded';

const shop = openSandbox();

it('charges the advertiser once it has added a product, and reports only the items in stock', async () => {
  const THREE_LEFT = '301100';
  const click = 'https://ads.example/click';
  const session = await goShopping(shop);
  void FirebaseAnalytics.setCollectionEnabled(true);
  vi.spyOn(NavigationService, 'navigate').mockReturnValue(undefined);
  // Evaluated afresh at each call: how often the advertiser's address was requested, and the
  // details of the recorded `add_to_cart` events.
  const reports = () => [
    shop.requests.filter(({ url }) => url === click).length,
    recorder.list('Firebase Analytics').flatMap(({ call, details }) => (call === 'add_to_cart' ? details : [])),
  ];

  const { code, guid } = session.cart().currentCart;
  session.dispatch(CartActions.setCurrentCart({ code, guid, deliveryMode: {} }));
  const card = { data: { code: THREE_LEFT, isMaterialProduct: true, cm: click } };
  // Asks for 5 pieces, though the report expected at the end has 3. While the product is only
  // held, both reports have to stay empty.
  changeCartQuantity(card, 5, (request) => batchAddProduct(card, request), vi.fn());
  expect(reports()).toEqual([0, []]);
  addHeldItem();
  await vi.waitFor(() =>
    expect(reports()).toEqual([1, [expect.objectContaining({ items: [expect.objectContaining({ quantity: 3 })] })]]),
  );
});

it.each([
  ['of the member who has logged in meanwhile', [], 1, 3],
  ['that was already there', undefined, 3, 3],
  ['that was already there, and buys none if the quantity is the same', undefined, 2, 2],
])('adds a held donation to the one %s', async (_, entries, chosen, total) => {
  const MILK = '301000';
  vi.spyOn(NavigationService, 'navigate').mockReturnValue(undefined);
  const { cart, dispatch } = await goShopping(shop, { isMember: true });
  await donate(MILK, 2);
  const { currentCart } = cart();
  // An empty array is truthy and replaces the cart's lines, while undefined leaves the 2 donated
  // pieces in place. So the held difference is 1 - 0 = 1 in the first row, 3 - 2 = 1 in the second
  // and 2 - 2 = 0 in the third.
  dispatch(CartActions.setCurrentCart({ ...currentCart, ...(entries && { entries }), deliveryMode: {} }));
  expect(promptForDeliveryIfNeeded({ itemCode: MILK, donationQty: chosen })).toBe(true);
  // Brings back the 2 pieces, to which the difference is added: 2 + 1 = 3, or 2 + 0 = 2.
  dispatch(CartActions.setCurrentCart(currentCart));
  addHeldItem();
  await vi.waitFor(() =>
    expect([quantityOf(AppStore.getState(), MILK), cart().currentCart.entries]).toEqual([
      total,
      [expect.objectContaining({ donationQuantity: total })],
    ]),
  );
});

it('holds all products of a recipe, which its web page adds one by one while the shopper is already being asked', async () => {
  const [MILK, EGGS, LEMONS] = ['301000', '303700', '102001'];
  const { cart, dispatch } = await goShopping(shop);
  const { navigationRef } = NavigationService;
  // The mocked route reads this variable at each call, so assigning it moves the shopper to
  // another screen.
  let name: 'WebviewToCart' | 'Delivery' | 'Login' = 'WebviewToCart';
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  vi.spyOn(navigationRef, 'getCurrentRoute').mockImplementation(() => ({ key: name, name }));
  vi.spyOn(NavigationService, 'navigate').mockImplementation(() => {
    name = 'Delivery';
  });

  const { currentCart } = cart();
  dispatch(CartActions.setCurrentCart({ ...currentCart, deliveryMode: {} }));
  const add = (itemCode: string) => batchAddProduct({}, { itemCode, quantity: 1 });
  [MILK, EGGS].forEach(add);
  name = 'Login';
  // The second milk replaces the held one and goes to the end, so the order becomes eggs, lemons,
  // milk, with one piece each.
  [LEMONS, MILK].forEach(add);
  dispatch(CartActions.setCurrentCart(currentCart));
  addHeldItem();
  await vi.waitFor(() => expect(cart().currentCart.entries).toHaveLength(3));
  expect([MILK, EGGS, LEMONS].map((code) => quantityOf(AppStore.getState(), code))).toEqual([1, 1, 1]);
});
