/*
 * Checks the cart requests against a sandbox that records what is sent: the queue of adds, the
 * encoding of IDs in paths, the body formats and the query of the checkout summary. Before each
 * test, a new guest cart is created and its GUID kept in `guid`; then the record is emptied, so
 * that the request which created the cart is not counted.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import '@/store';
import { openSandbox } from '../../../tests/sandbox';
import { CartApi } from './CartApi';

const { requests } = openSandbox();
const MILK = '301000';
let guid = '';
beforeEach(async () => {
  ({ guid = '' } = await CartApi.getAnonymousGUID('anonymous', 'en_hk'));
  requests.length = 0;
});

it('sends adds one at a time, continues after a failure, and counts pending ones', async () => {
  const answered: unknown[] = [];
  const add = (itemCode: string) =>
    CartApi.addToCart('anonymous', guid, { itemCode, quantity: 1 }).then(({ statusCode, code }) => {
      answered.push(statusCode ?? code);
      // How many requests had been sent when this add was answered. A 1 for the first add shows
      // that the other two were still waiting.
      return requests.length;
    });
  const all = Promise.all([
    add(MILK),
    CartApi.addToCart('anonymous', 'gone', { itemCode: MILK, quantity: 1 }),
    add(MILK),
  ]);
  // Read before anything is awaited: each call raises the counter synchronously, so all three
  // count although no request has been sent yet.
  expect(CartApi.cache_addToCart_count).toBe(3);
  const [first, refused] = await all;
  expect([first, refused.code, answered]).toEqual([1, 400, ['success', 'success']]);
  // An add is released 100 ms after its answer, so right after the last answer the count cannot be
  // zero yet.
  expect(CartApi.cache_addToCart_count).toBeGreaterThan(0);
  await vi.waitFor(() => expect(CartApi.cache_addToCart_count).toBe(0));
});

it.each(['../../current', 'a/b?c=d#e', '%2e%2e', 'ＡＢ 1'])(
  'encodes the ID %s as a single path segment',
  async (id) => {
    await CartApi.getShareList(id).catch(() => undefined);
    const { pathname } = new URL(requests.at(-1)?.url ?? '');
    // `%2e%2e` has to become `%252e%252e`, because URL parsers treat `%2e%2e` like `..` and would
    // drop the segment before it.
    expect(pathname).toBe(`${EnvConfig.HybrisK7Schema}/sharelist/${encodeURIComponent(id)}`);
  },
);

// Encoding cannot help with these: `encodeURIComponent` leaves dots and an empty text unchanged,
// so the path would lead to a different resource.
it.each(['..', '.', ''])('rejects the ID "%s" without sending a request', async (id) => {
  await expect(CartApi.removeVoucherCode('current', '1', id)).rejects.toMatchObject({ code: 404 });
  expect(requests).toEqual([]);
});

const FORM = 'application/x-www-form-urlencoded';
const JSON_BODY = 'application/json';
const change = (params: object) => ({ payload: { alreadyInCartItem: { entryNumber: 0 }, params } });

// The calls take the GUID as an argument because this table is built before `beforeEach` has set
// `guid`.
it.each<[string, (id: string) => Promise<unknown>, string, string]>([
  [
    'an added product',
    (id) => CartApi.addToCart('anonymous', id, { itemCode: 'BP_7', quantity: 2, donationQty: 0 }),
    FORM,
    'code=7&qty=2',
  ],
  [
    'a donation',
    (id) => CartApi.addToCart('anonymous', id, { itemCode: 7, quantity: 0, donationQty: 1 }),
    FORM,
    'code=7&donationQty=1',
  ],
  ['a changed quantity', (id) => CartApi.setQuantity('anonymous', id, change({ quantity: 3 })), FORM, 'qty=3'],
  ['a removal', (id) => CartApi.setQuantity('anonymous', id, change({ quantity: 0 })), FORM, ''],
  [
    'the end of a donation',
    (id) => CartApi.setQuantity('anonymous', id, change({ quantity: 2, donationQty: 0 })),
    JSON_BODY,
    '{"donationQuantity":0,"quantity":2}',
  ],
  [
    'a batch of products',
    (id) =>
      CartApi.addBatchProduct('anonymous', id, [
        { product: { code: 'BP_7', name: 'Milk' }, quantity: 1, comeFrom: 'x' },
      ]),
    JSON_BODY,
    '{"orderEntries":[{"product":{"code":"7"},"quantity":1,"comeFrom":"x"}]}',
  ],
])('sends %s in the format that the platform expects', async (_, call, type, body) => {
  // Only the recorded request matters here, so a refusal by the sandbox is ignored.
  await call(guid).catch(() => undefined);
  const request = requests.at(-1);
  expect([request?.headers.get('content-type'), await request?.text()]).toEqual([expect.stringContaining(type), body]);
});

it('sends the changed field when requesting the checkout summary, if there is one', async () => {
  const asked = [];
  for (const change of ['coupon', { params: 'voucher' }, {}]) {
    await CartApi.getCheckoutPageInfo(change).catch(() => undefined);
    const request = requests.at(-1);
    asked.push([new URL(request?.url ?? '').searchParams.get('changeField'), request?.headers.get('version')]);
  }
  expect(asked).toEqual([
    ['coupon', '2'],
    ['voucher', '2'],
    [null, '2'],
  ]);
});
