import { expect, it } from 'vitest';
import { K7_SCHEMA } from '../../App/config/schemas';
import { createSandbox } from '../app';
import { stripBpPrefix, products } from '../product/catalogue';

const { commerce } = createSandbox();
const CARTS = `${K7_SCHEMA}/users/anonymous/carts`;

async function openCart() {
  const send = async (method: string, path: string, body?: object) => {
    const headers = { 'Content-Type': 'application/json' };
    const answer = await commerce.request(`${CARTS}${path}`, { method, headers, body: body && JSON.stringify(body) });
    return (await answer.json()) as Record<string, unknown>;
  };
  const { guid } = await send('POST', '', {});
  const add = (code: string, quantity: number) =>
    send('POST', `/${String(guid)}/entries`, { product: { code }, quantity });
  return { add, send: (method: string, path: string, body?: object) => send(method, `/${String(guid)}${path}`, body) };
}

it.each([
  ['301000', 2, 'success', 2],
  ['301100', 5, 'lowStock', 3],
  ['301200', 5, 'maxOrderQuantityExceeded', 2],
  ['301300', 1, 'noStock', 0],
  ['301400', 1, 'noStock', 0],
  ['301500', 1, 'fail', 0],
])('on adding product %s with quantity %i, answers %s', async (code, wanted, statusCode, quantityAdded) => {
  const { add } = await openCart();
  expect(await add(code, wanted)).toMatchObject({ statusCode, quantityAdded, entry: { product: { code } } });
  if (statusCode === 'maxOrderQuantityExceeded')
    expect(await add(code, 1)).toMatchObject({ statusCode, quantityAdded: 0, quantity: 2 });
});

it('changes several lines by their old numbers, then renumbers the lines', async () => {
  const { add, send } = await openCart();
  for (const code of ['301000', '301100', '301200']) await add(code, 1);
  await send('PATCH', '/entries/batch', {
    orderEntries: [
      { entryNumber: 0, quantity: 0 },
      { entryNumber: 2, quantity: 2 },
    ],
  });
  expect(await send('GET', '')).toMatchObject({
    totalUnitCount: 3,
    entries: [
      { entryNumber: 0, quantity: 1, product: { code: '301100' } },
      { entryNumber: 1, quantity: 2, product: { code: '301200' } },
    ],
  });
});

it('shows the web shop the cart of the tab that was used last', async () => {
  const [one, other] = [await openCart(), await openCart()];
  await one.add('301000', 2);
  await other.send('GET', '');
  const { guid } = await one.send('GET', '');
  const answer = await commerce.request(`${CARTS}/${String(guid)}/mini`);
  const headers = { Cookie: answer.headers.get('Set-Cookie') ?? '' };
  expect(await (await commerce.request('/web-cart', { headers })).json()).toEqual({ '301000': 2 });
});

it('charges the flash sale price while the sale has stock left', async () => {
  const sold = products.find(({ flashSale, stock }) => flashSale?.left && flashSale.left > 1 && stock > 1);
  const { add, send } = await openCart();
  await add(stripBpPrefix(sold?.code ?? ''), 2);
  expect(await send('GET', '')).toMatchObject({ subTotal: { value: 2 * (sold?.flashSale?.price ?? 0) } });
});

it('adds a promised gift free of charge, once per order', async () => {
  const [one, other] = products.filter(({ hasGift, stock }) => hasGift && stock > 0);
  const { add, send } = await openCart();
  for (const product of [one, other]) await add(stripBpPrefix(product?.code ?? ''), 1);
  const { entries, subTotal } = (await send('GET', '')) as {
    entries: { isGwp: boolean }[];
    subTotal: { value: number };
  };
  expect(entries.filter(({ isGwp }) => isGwp)).toHaveLength(1);
  expect(subTotal.value).toBeCloseTo((one?.price ?? 0) + (other?.price ?? 0));
});

it('refuses pick-up at a store that has sold out of the product', async () => {
  const { add, send } = await openCart();
  await add('101800', 1);
  await send('PUT', '/deliverymode', { deliveryModeId: 'PickupExpressDelivery-zuvar', storeId: 'LM101' });
  expect(await send('GET', '/validate')).toMatchObject({ errors: [{ msgCode: 'E110032' }] });
});

it.each([
  ['from the warehouse', '204200', 'PickupExpressDelivery-zuvar'],
  ['made in the store', '1401600', 'PickupStandardDelivery-zuvar'],
])('accepts products %s, whichever pick-up date the cart has', async (_, code, deliveryModeId) => {
  const { send } = await openCart();
  await send('PUT', '/deliverymode', { deliveryModeId, storeId: 'LM205' });
  const added = await send('POST', '/entries/batch', { orderEntries: [{ product: { code }, quantity: 1 }] });
  expect(added).toMatchObject({ cartModifications: [{ statusCode: 'success' }] });
  expect(await send('GET', '/validate')).not.toHaveProperty('errors');
});

it('accepts all add-on offers in a pick-up cart', async () => {
  const answer = await commerce.request(`${K7_SCHEMA}/redemption/any/products`);
  const { products: offered } = (await answer.json()) as { products: { code: string }[] };
  const orderEntries = offered.map(({ code }) => ({ product: { code: stripBpPrefix(code) }, quantity: 1 }));
  const { send } = await openCart();
  await send('PUT', '/deliverymode', { deliveryModeId: 'PickupExpressDelivery-zuvar', storeId: 'LM101' });
  await send('POST', '/entries/batch', { orderEntries });
  expect(await send('GET', '')).toMatchObject({ totalUnitCount: 6 });
});
