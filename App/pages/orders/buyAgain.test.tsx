/*
 * Runs `buyAgain` against a sandbox shop whose cart starts with two pieces of one product. Most
 * cases compare the cart afterwards, the last message and the state of the loading overlay. Two
 * more cover a failing batch request, and a cart without a delivery choice, where the goods are
 * parked instead of added.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import CartActions from '@/store/cart/slice';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import { buyAgain, type Goods } from './buyAgain';

const [MILK, CHIPS] = ['301000', '601100'];
const bought = (code: string, quantity: number): Goods => ({ product: { code }, quantity });
const soldOut = { product: { code: '902600', stock: { stockLevelStatus: 'outOfStock' } }, quantity: 1 };

const shop = openSandbox();
let session: Awaited<ReturnType<typeof goShopping>>;
beforeEach(async () => {
  session = await goShopping(shop, { isMember: true, lines: { [MILK]: 2 } });
});
const ADDED = 'Added to your cart';

// Each row holds a name, the goods, the cart afterwards and the message. The cart starts with 2 of
// MILK, so 1 plus 2 under the prefixed code make 5. In the fourth row the sold-out product and
// 9900001 are the 2 that are missing.
it.each<[string, Goods[], Record<string, number>, string]>([
  ['adds to what the cart holds', [bought(MILK, 1), bought(CHIPS, 2)], { [MILK]: 3, [CHIPS]: 2 }, ADDED],
  ['adds up the lines of a product', [bought(MILK, 1), bought('BP_301000', 2)], { [MILK]: 5 }, ADDED],
  [
    'leaves out what was brought back or never had a code',
    [bought(CHIPS, 1), bought(MILK, -1), { quantity: 3 }],
    { [MILK]: 2, [CHIPS]: 1 },
    ADDED,
  ],
  [
    'says what could not be had',
    [soldOut, bought(CHIPS, 1), bought('9900001', 1)],
    { [MILK]: 2, [CHIPS]: 1 },
    "Added to your cart, but 2 of these can't be had in full at the moment.",
  ],
  ['asks for nothing that is sold out', [soldOut], { [MILK]: 2 }, 'None of this can be had at the moment.'],
])('%s', async (_, goods, held, said) => {
  await buyAgain(goods);
  expect(await session.held()).toEqual(held);
  expect([session.said.at(-1), session.overlay.isOpen]).toEqual([said, false]);
});

it('claims nothing when the shop does not answer', async () => {
  // Set after `beforeEach` has filled the cart, so only the request made by `buyAgain` meets the
  // failure.
  shop.failure = 'status=500&path=/entries/batch';
  await buyAgain([bought(CHIPS, 1)]);
  expect(session.said).toHaveLength(1);
  expect(session.said).not.toContain(ADDED);
  expect(session.overlay.isOpen).toBe(false);
});

it('asks first where the goods go, and keeps all of them meanwhile', async () => {
  const navigate = vi.spyOn(NavigationService, 'navigate').mockImplementation(() => {});
  const { code, guid } = session.cart().currentCart;
  // The empty delivery mode makes the delivery undecided, and the empty entries make the parked
  // quantities equal the bought ones.
  session.dispatch(CartActions.setCurrentCart({ code, guid, deliveryMode: {}, entries: [] }));
  await buyAgain([bought(MILK, 1), bought(CHIPS, 2)]);
  expect(navigate).toHaveBeenCalledWith('Delivery', expect.anything());
  expect(session.cart().itemCache).toMatchObject({ itemCode: MILK, others: [{ itemCode: CHIPS, quantity: 2 }] });
});
