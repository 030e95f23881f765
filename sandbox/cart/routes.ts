import type { Context } from 'hono';
import { K7_SCHEMA } from '../../App/config/schemas';
import type { Members } from '../account/members';
import type { Hosts } from '../app';
import { inLanguage, languageOf } from '../language';
import { bareCode, findProduct } from '../product/catalogue';
import { addLines, createCarts, modeOf, problemsOf, setLine, storeOf, type Cart } from './carts';
import data from './data.json';
import { cartRecord } from './record';

interface Wanted {
  product?: { code?: string };
  entryNumber?: number;
  quantity?: number;
  donationQuantity?: number;
}
type Handler = (c: Context, cart: Cart) => Response | Promise<Response>;

const refuse = (c: Context, ...errors: { msgCode: string }[]) =>
  c.json({ errors: errors.map((error) => ({ message: `Refused (${error.msgCode})`, ...error })) }, 400);
/** More of one product than this is no order but a mistake. */
const TOO_MANY = 99;

/** Carts, what is in them and where they go. */
export function carts({ commerce }: Hosts, members: Members) {
  const all = createCarts(members.members);
  const shop = commerce.basePath(K7_SCHEMA);
  const memberOf = (c: Context) => {
    const caller = c.req.param('user') === 'current' ? members.caller(c) : undefined;
    return caller === 'expired' ? undefined : caller;
  };
  const record = (c: Context, cart: Cart) => c.json(cartRecord(cart, languageOf(c)));

  const CARTS = '/users/:user/carts';
  shop.get(CARTS, (c) => {
    const owner = memberOf(c);
    const own = owner ? all.ofMember(owner, c.req.query('cartUsages')) : [];
    return c.json({ carts: own.map((cart) => cartRecord(cart, languageOf(c))) });
  });
  shop.post(CARTS, async (c) => {
    const { cartUsage, orderCode } = await c.req.json<{ cartUsage?: string; orderCode?: string }>();
    return record(c, all.open(memberOf(c), cartUsage, orderCode));
  });
  shop.post(`${CARTS}/merge`, async (c) => {
    const { toGuid, fromGuid } = await c.req.json<{ toGuid?: string; fromGuid?: string }>();
    const [to, from] = [all.byGuid(toGuid), all.byGuid(fromGuid)];
    if (!to || to.owner !== memberOf(c) || !from || from.owner) return refuse(c, { msgCode: 'E111033' });
    addLines(to, from.lines);
    all.close(from);
    return record(c, to);
  });

  const on = (method: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE', path: string, handle: Handler) =>
    shop.on(method, `${CARTS}/:cart${path}`, (c) => {
      const cart = all.find(c.req.param('cart') ?? '', memberOf(c));
      return cart ? handle(c, cart) : refuse(c, { msgCode: 'E111033' });
    });

  on('GET', '', record);
  on('GET', '/mini', record);
  on('GET', '/validate', (c, cart) => {
    const problems = problemsOf(cart);
    return problems.length ? refuse(c, ...problems) : c.json({});
  });
  on('PUT', '/order/:order', (c, cart) => {
    cart.order = c.req.param('order');
    return record(c, cart);
  });

  lines(on);
  delivery(on);

  shop.get('/deliverymodes', (c) =>
    c.json({
      zoneDeliveryModeValues: data.deliveryModes.map((mode) => ({ deliveryMode: inLanguage(mode, languageOf(c)) })),
    }),
  );
  shop.get('/users/current/preferredDelivery', (c) => {
    const [store] = data.stores;
    const address = members.caller(c);
    return c.json(
      c.req.query('type') === 'HOME'
        ? { address: typeof address === 'object' ? inLanguage(address.addresses[0] ?? {}, languageOf(c)) : {} }
        : { storeNumber: store?.zuduStoreNumber, posId: store?.name, ...(inLanguage(store, languageOf(c)) as object) },
    );
  });
}
type Register = (method: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE', path: string, handle: Handler) => void;

function lines(on: Register) {
  /** Sets or adds to a line, and says what became of it. */
  function change(
    cart: Cart,
    { product: { code } = {}, entryNumber = -1, quantity = 0, donationQuantity }: Wanted,
    adds: boolean,
  ) {
    const line = cart.lines[entryNumber] ?? cart.lines.find(({ product }) => product === findProduct(code ?? ''));
    const product = line?.product ?? findProduct(code ?? '');
    if (!product) return { statusCode: 'fail', quantity: 0, quantityAdded: 0, entry: { product: { code } } };
    const outcome = setLine(cart, product, {
      quantity: quantity + (adds ? (line?.quantity ?? 0) : 0),
      donation: donationQuantity === undefined ? undefined : donationQuantity + (adds ? (line?.donation ?? 0) : 0),
    });
    const { quantity: now, donation } = outcome.line;
    return {
      statusCode: outcome.statusCode,
      quantity: now + donation,
      quantityAdded: outcome.quantityAdded,
      totalItems: outcome.statusCode === 'success' ? cart.lines.length : undefined,
      entry: {
        entryNumber: cart.lines.indexOf(outcome.line),
        purchasedQuantity: now,
        product: { code: bareCode(product.code), zuduPrice: { value: product.price } },
      },
    };
  }
  const read = async (c: Context): Promise<Wanted> => {
    if (c.req.header('Content-Type')?.includes('json')) return c.req.json();
    const form = new URLSearchParams(await c.req.text());
    const number = (name: string) => (form.has(name) ? Number(form.get(name)) : undefined);
    return {
      product: { code: form.get('code') ?? undefined },
      quantity: number('qty'),
      donationQuantity: number('donationQty'),
    };
  };

  /** Several lines at once; the last first, so that a removal moves none that is still to come. */
  const batch =
    (adds: boolean): Handler =>
    async (c, cart) => {
      const { orderEntries = [] } = await c.req.json<{ orderEntries?: Wanted[] }>();
      if (orderEntries.some(({ quantity = 0 }) => quantity > TOO_MANY))
        return c.json({ errorCode: '2400001', errorMessage: 'Too many of one product' });
      const changes = orderEntries.map((wanted) => ({ wanted, line: cart.lines[wanted.entryNumber ?? -1] }));
      return c.json({
        cartModifications: changes.map(({ wanted, line }) =>
          change(cart, line ? { ...wanted, entryNumber: cart.lines.indexOf(line) } : wanted, adds),
        ),
      });
    };
  on('POST', '/entries/batch', batch(true));
  on('PATCH', '/entries/batch', batch(false));

  on('POST', '/entries', async (c, cart) => c.json(change(cart, await read(c), true)));
  on('PATCH', '/entries/:number', async (c, cart) => {
    const entryNumber = Number(c.req.param('number'));
    return cart.lines[entryNumber]
      ? c.json(change(cart, { ...(await read(c)), entryNumber }, false))
      : refuse(c, { msgCode: 'E110019' });
  });
  on('DELETE', '/entries/:number', (c, cart) => {
    cart.lines = cart.lines.filter((_, number) => number !== Number(c.req.param('number')));
    return c.json({});
  });
}

function delivery(on: Register) {
  on('PUT', '/deliverymode', async (c, cart) => {
    const { deliveryModeId, storeId } = await c.req.json<{ deliveryModeId?: string; storeId?: string }>();
    const mode = modeOf(deliveryModeId);
    const store = storeOf(storeId) ?? cart.store;
    if (!mode || (mode.type.startsWith('PICKUP') && !store)) return refuse(c, { msgCode: 'E110030' });
    Object.assign(cart, { mode, store });
    return c.json({});
  });
  on('PUT', '/addresses/delivery', async (c, cart) => {
    const { addressId } = await c.req.json<{ addressId?: string }>();
    const address = cart.owner?.addresses.find(({ id }) => id === addressId);
    if (!address) return refuse(c, { msgCode: 'E119016' });
    Object.assign(cart, { address, district: address.district });
    return c.json({});
  });
  on('PUT', '/addresses/billing', (c) => c.json({ success: true }));
  on('PUT', '/district', async (c, cart) => {
    cart.district = (await c.req.json<{ district: string }>()).district;
    return c.json({});
  });
  on('PUT', '/deliveryRemark', async (c, cart) => {
    cart.remark = (await c.req.json<{ deliveryRemark: string }>()).deliveryRemark;
    return c.json({});
  });
}
