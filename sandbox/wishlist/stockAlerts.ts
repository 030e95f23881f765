/*
 * Remembers which products each member waits for, and lists, adds and removes them for the
 * logged-in member. The member routes share one map in memory, filled from the data file for each
 * sandbox. The `notifyMeAdd` routes stand apart: they only tell whether the product exists, and
 * store nothing.
 */
import { GATEWAY_SCHEMA, K7_SCHEMA } from '../../App/config/schemas';
import type { Member, Members } from '../account/members';
import type { Hosts } from '../app';
import { refuse } from '../cart/lines';
import { languageOf } from '../language';
import { stripBpPrefix, findProduct } from '../product/catalogue';
import { productRecord } from '../product/record';
import data from './data.json';

/** How many products a member can wait for. */
const MAX_ALERTS = 30;

/** Sold-out products that members want to be notified about. */
export function stockAlertRoutes({ app, commerce }: Hosts, members: Members) {
  // The keys are member objects, not names. Each set is a new copy, so changes don't reach the
  // imported data.
  const interests = new Map(
    Object.entries(data.awaited).map(([owner, codes]) => [members.find(owner), new Set(codes)]),
  );
  const shop = commerce.basePath(K7_SCHEMA);

  // The app calls the older part of the platform directly or through the gateway, depending on the configuration.
  for (const platform of [shop, app.basePath(GATEWAY_SCHEMA)])
    platform.post('/customers/notifyMeAdd', (c) =>
      c.json(findProduct(c.req.query('code') ?? '') ? {} : { result: 'failure' }),
    );

  // The empty set for a new member is not stored in the map, so whoever adds to it must also store
  // it.
  const getInterests = (member: Member) => interests.get(member) ?? new Set();
  shop.get(
    '/users/current/personalizedData',
    members.only((c, member) => c.json({ productInterestsProductCodeList: [...getInterests(member)] })),
  );
  shop.get(
    '/users/current/productinterests',
    members.only((c, member) => {
      // Codes without a product are left out here, and therefore from the totals below too.
      const all = [...getInterests(member)].flatMap((code) => findProduct(code) ?? []);
      // Products that are back in stock come first.
      const products = [...all.filter(({ stock }) => stock > 0), ...all.filter(({ stock }) => stock === 0)];
      const page = Number(c.req.query('currentPage') ?? 0);
      const size = Number(c.req.query('pageSize') ?? MAX_ALERTS);
      const results = products
        .slice(page * size, (page + 1) * size)
        .map((product) => ({ product: productRecord(product, languageOf(c)) }));
      const totalCount = products.length;
      const totalPages = Math.ceil(products.length / size);
      const pagination = { page, count: results.length, totalCount, totalPages };
      return c.json({ results, pagination });
    }),
  );
  shop.post(
    '/users/current/productinterests',
    members.only((c, member) => {
      const code = stripBpPrefix(c.req.query('productCode') ?? '');
      // At the limit, even a product that the member already waits for is refused.
      if (!findProduct(code) || getInterests(member).size >= MAX_ALERTS) return refuse(c, { msgCode: 'E150110' });
      // Stores the set again, because it may be the new one from `getInterests`.
      interests.set(member, getInterests(member).add(code));
      return c.json({ productCode: code });
    }),
  );
  shop.delete(
    '/users/current/productinterests',
    members.only((c, member) => {
      getInterests(member).delete(stripBpPrefix(c.req.query('productCode') ?? ''));
      return c.json({});
    }),
  );
}
