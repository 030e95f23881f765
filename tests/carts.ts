import { randomUUID } from 'node:crypto';
import type { Hono } from 'hono';
import { K7_SCHEMA } from '@/config/schemas';
import type { Member, Members } from '../sandbox/account/members';

interface Cart {
  guid: string;
  cartUsage: string;
  owner?: Member;
  entries: { product: { code: string }; quantity: number }[];
}

/** Holds the place of the sandbox's carts until it has some: as soon as it answers these addresses itself, this can go. */
export function openCarts(commerce: Hono, members: Members) {
  let carts: Cart[] = [];
  const open = (owner?: Member, ...codes: string[]) => {
    const entries = codes.map((code) => ({ product: { code }, quantity: 1 }));
    const cart = { guid: randomUUID(), cartUsage: 'STANDARD', owner, entries };
    carts.push(cart);
    return cart;
  };
  const find = (guid?: string) => carts.find((cart) => cart.guid === guid);
  const gone = { errors: [{ msgCode: 'E111033', message: 'This cart is gone.' }] };
  open(members.find('lee.ka.ho@larchmart.example'), '301300', '301100', '301000');

  const shop = commerce.basePath(`${K7_SCHEMA}/users`);
  shop.get('/current/carts', (c) => c.json({ carts: carts.filter(({ owner }) => owner === members.caller(c)) }));
  shop.post('/:user/carts', (c) => {
    const caller = c.req.param('user') === 'current' ? members.caller(c) : undefined;
    return c.json(open(caller === 'expired' ? undefined : caller));
  });
  shop.post('/current/carts/merge', async (c) => {
    const { toGuid, fromGuid } = await c.req.json<{ toGuid: string; fromGuid: string }>();
    const [to, from] = [find(toGuid), find(fromGuid)];
    if (!to || !from) return c.json(gone, 400);
    to.entries.push(...from.entries);
    carts = carts.filter((cart) => cart !== from);
    return c.json(to);
  });
  shop.get('/anonymous/carts/:guid', (c) => c.json(find(c.req.param('guid')) ?? gone));
  shop.post('/anonymous/carts/:guid/entries', async (c) => {
    const fields = new URLSearchParams(await c.req.text());
    const entry = { product: { code: fields.get('code') ?? '' }, quantity: Number(fields.get('qty')) };
    find(c.req.param('guid'))?.entries.push(entry);
    return c.json({ statusCode: 'success', entry });
  });
}
