import { expect, it } from 'vitest';
import { findProduct } from '../../../sandbox/product/catalogue';
import { productRecord } from '../../../sandbox/product/record';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import { addAll } from './addAll';

const [MILK, OATS] = ['301000', '902600'];
const [SOLD_OUT, TOO, ALSO, REFUSED] = ['301300', '302700', '402700', '301400'];
const shop = openSandbox();
const productsOf = (...codes: readonly string[]) =>
  codes.map((code) => {
    const product = findProduct(code);
    if (!product) throw new Error(`There is no ${code}`);
    return productRecord(product, 'EN');
  });

it('adds one of each to what is there, and says what could not be had', async () => {
  const session = await goShopping(shop, { isMember: true, lines: { [MILK]: 2 } });
  await addAll(productsOf(MILK, OATS), 'wishList');
  await addAll(productsOf(MILK, SOLD_OUT, TOO, ALSO, REFUSED), 'wishList');
  await addAll(productsOf(SOLD_OUT), 'wishList');
  expect(await session.held()).toEqual({ [MILK]: 4, [OATS]: 1 });
  expect(session.said).toEqual([
    'Added to your cart',
    // The next message takes its place at once.
    'That is more than one order can take.',
    'Added to your cart\nCould not be added:\nA+ Foods Oat Drink\nOrrinvale Gouda\nMinamoza Tonkotsu Ramen\n+ 1',
    'Could not be added:\nA+ Foods Oat Drink',
  ]);
});

it('says only why when the cart is not reached', async () => {
  const session = await goShopping(shop, { isMember: true });
  shop.failure = 'status=500&path=/entries/batch';
  await addAll(productsOf(MILK, OATS), 'wishList');
  shop.failure = '';
  expect([session.said.length, await session.held()]).toEqual([1, {}]);
});
