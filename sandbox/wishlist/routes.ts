/*
 * Keeps the members' wishlists in memory and answers the requests that read and change them.
 * Routes on a list go through `forOwnList`, which finds the caller and then the list among the
 * caller's own, while shared lists are found by their token without a login. Handlers change the
 * list objects in place, so the next request sees the result. Products are stored as codes, oldest
 * first, and `addProducts` is the one way to add them, because it strips prefixes and drops
 * duplicates. Some routes also exchange products with the carts.
 */
import type { Context } from 'hono';
import { K7_SCHEMA } from '../../App/config/schemas';
import type { Member, Members } from '../account/members';
import type { Hosts } from '../app';
import { refuse } from '../cart/lines';
import type { Carts } from '../cart/routes';
import { languageOf } from '../language';
import { stripBpPrefix, findProduct } from '../product/catalogue';
import { productRecord } from '../product/record';
import { search } from '../product/search';
import data from './data.json';
import { stockAlertRoutes } from './stockAlerts';

interface List {
  /**
   * A list without an owner matches no member, so only its share link can open it.
   */
  owner?: Member;
  code: string;
  name: string;
  isDefault?: boolean;
  /** The token of the link that opens the list for anyone. */
  share?: string;
  /**
   * Codes in the order they were added. Paging and `addedDate` both rely on this order.
   */
  products: string[];
}
/**
 * Limits the products in one list, not the number of lists, and is also the page size when a
 * request gives none.
 */
const MAX_LISTS = 30;
/**
 * Adding a single product sends this as a numeric `errorCode`; the other routes send it as a
 * string in `msgCode`.
 */
const LIST_FULL = 340005;

type SearchFacet = ReturnType<typeof search>['facets'][number];
/** Lists are filtered by second-level category. The queries leave out the list's products, because these change. */
const listFacet = ({ values, ...facet }: SearchFacet) =>
  facet.code === 'category'
    ? {
        ...facet,
        values: values
          .filter(({ code }) => /(?<!00)0000$/.test(code))
          .toSorted((a, b) => a.code.localeCompare(b.code))
          .map((value) => ({ ...value, query: { query: { value: value.query.query.value.replace(/^[^:]*/, '') } } })),
      }
    : [];

/** Dates that are one day apart, in the order of the list. */
const addedDate = ({ products }: List, code: string) =>
  new Date(Date.UTC(2026, 0, 1 + products.indexOf(stripBpPrefix(code)))).toISOString();

/** Members' lists, and the products that they wait for. */
export function wishlistRoutes(hosts: Hosts, members: Members, carts: Carts) {
  stockAlertRoutes(hosts, members);
  // The lists are cloned, so changes don't reach the imported data and another sandbox starts with
  // the original lists.
  const lists: List[] = data.lists.map((list) => ({ ...structuredClone(list), owner: members.find(list.owner) }));
  const shop = hosts.commerce.basePath(K7_SCHEMA);

  // Raised before use, so the first new list is WL9001, and its `pk` is 9001.
  let last = 9000;
  const open = (owner: Member, name: string, isDefault = false) => {
    const list: List = { owner, code: `WL${++last}`, name, isDefault, products: [] };
    lists.push(list);
    return list;
  };

  // Compares object identity, so `members` has to return the same object for a member each time.
  const ofMember = (member: Member) => lists.filter(({ owner }) => owner === member);
  const listRecord = ({ code, name, isDefault = false, share }: List) => ({
    pk: code.slice(2),
    code,
    name,
    isDefault,
    isPrivate: !share,
  });
  // A set keeps the first occurrence, so adding a product again doesn't make it newer: A, B plus
  // A, C gives A, B, C. The limit is not checked here.
  const addProducts = (list: List, codes: readonly string[]) => {
    list.products = [...new Set([...list.products, ...codes.map(stripBpPrefix)])];
  };
  /** Restricts a route to the caller's own lists. */
  const forOwnList = (answer: (c: Context, list: List) => Response | Promise<Response>) => (c: Context) => {
    const member = members.caller(c);
    // Leaves the answer to `members.only`, so that callers without a valid login get the same
    // response as on the other member routes.
    if (!member || member === 'expired') return members.only(() => c.json({}))(c);
    // Another member's list is refused exactly like a code that doesn't exist.
    const list = ofMember(member).find(({ code }) => code === c.req.param('list'));
    return list ? answer(c, list) : refuse(c, { msgCode: 'E150101' });
  };

  shop.get(
    '/wishlist/wishlists',
    members.only((c, member) => c.json({ wishlists: ofMember(member).map(listRecord) })),
  );
  shop.get(
    '/wishlist',
    members.only((c, member) => {
      const known = ofMember(member).find(({ isDefault }) => isDefault);
      // The first request creates the default list, so reading it can change `lists`.
      return c.json(listRecord(known ?? open(member, 'My list', true)));
    }),
  );
  shop.post(
    '/wishlist',
    members.only((c, member) => {
      // Names are trimmed before they are compared, and must be unique for one member only.
      const name = c.req.query('wishlistName')?.trim() ?? '';
      if (!name || ofMember(member).some((list) => list.name === name)) return refuse(c, { msgCode: 'E150102' });
      return c.json(listRecord(open(member, name)));
    }),
  );
  shop.post(
    '/wishlist/:list/entries/:product',
    forOwnList((c, list) => {
      const product = findProduct(c.req.param('product') ?? '');
      if (!product) return refuse(c, { msgCode: 'E150110' });
      // Checked before adding, so a full list gives this answer even for a product that it already
      // contains.
      if (list.products.length >= MAX_LISTS) return c.json({ errorCode: LIST_FULL, message: 'The list is full' });
      addProducts(list, [product.code]);
      return c.json({ product: productRecord(product, languageOf(c)) });
    }),
  );
  shop.delete(
    '/wishlist/:list/entries/:product',
    forOwnList((c, list) => {
      // Removing a product that isn't in the list succeeds and changes nothing.
      list.products = list.products.filter((code) => code !== stripBpPrefix(c.req.param('product') ?? ''));
      return c.json({});
    }),
  );
  shop.patch(
    '/wishlist/:list',
    forOwnList(async (c, list) => {
      const { name = '' } = await c.req.json<{ name?: string }>();
      // Skips the list itself, so that saving it under its present name is not refused.
      const isTaken = lists.some((one) => one !== list && one.owner === list.owner && one.name === name.trim());
      if (!name.trim() || isTaken) return refuse(c, { msgCode: 'E150102' });
      list.name = name.trim();
      return c.json(listRecord(list));
    }),
  );
  shop.delete(
    '/wishlist/:list',
    forOwnList((c, list) => {
      if (list.isDefault) return refuse(c, { msgCode: 'E150101' });
      // Removes the list in place, because all routes share this one array.
      lists.splice(lists.indexOf(list), 1);
      return c.json({});
    }),
  );
  shop.put(
    '/wishlist/:list/createSharedWishlist',
    forOwnList((c, list) => {
      // Sharing again returns the same token, so links sent earlier keep working. WL9001 gets
      // `share-wl9001`.
      list.share ??= `share-${list.code.toLowerCase()}`;
      return c.json({ code: list.share });
    }),
  );
  /** Newest product first. */
  const pageOf = (c: Context, { products }: List) => {
    // Pages count from 0. With 5 products and size 2, page 1 holds the third and fourth newest,
    // `totalPages` is 3 and `hasNext` is true.
    const page = Number(c.req.param('page'));
    const size = Number(c.req.param('size')) || MAX_LISTS;
    const totalPages = Math.ceil(products.length / size);
    return {
      codes: products.toReversed().slice(page * size, (page + 1) * size),
      pagination: {
        page,
        totalPages,
        count: size,
        totalCount: products.length,
        hasNext: page + 1 < totalPages,
        hasPrevious: page > 0,
      },
    };
  };
  const entriesOf = (c: Context, codes: readonly string[]) =>
    codes
      .flatMap((code) => findProduct(code) ?? [])
      .map((product) => ({ product: productRecord(product, languageOf(c)) }));
  shop.get(
    '/wishlist/s/:list/:page/:size',
    forOwnList((c, list) => {
      const page = Number(c.req.param('page'));
      const size = Number(c.req.param('size')) || MAX_LISTS;
      const { q = '', sort } = c.req.query();
      const codes = list.products.toReversed().filter(findProduct);
      // Without codes the search would no longer be limited to the list, so an empty list is
      // answered here.
      if (!codes.length) return c.json({ code: list.code, result: {} });
      // The codes themselves are the search text. `q` is joined without a space, which suits the
      // queries of `listFacet`, because those keep only the part from the first colon on.
      const query = codes.join(' ') + q;
      const searchParams = { query, sort, currentPage: page, pageSize: size, ignoreSort: !sort };
      const result = search({ ...searchParams, filterOOS: false, ignoreSpellCheck: true }, languageOf(c));
      // `listFacet` returns an empty array for other facets, so only the category facet remains.
      // In it, 04010000 stays, but 04000000 goes because two more zeros precede its last four.
      return c.json({ code: list.code, result: { ...result, facets: result.facets.flatMap(listFacet) } });
    }),
  );
  shop.get(
    '/wishlist/:list/:page/:size',
    forOwnList((c, list) => {
      const { codes, pagination } = pageOf(c, list);
      // Discontinued products still count.
      const entries = entriesOf(c, codes).map((entry) => ({
        ...entry,
        addedDate: addedDate(list, entry.product.code),
      }));
      // Compares this page only: 3 codes of which one has no product give 2 entries, so the flag
      // is true.
      return c.json({ ...listRecord(list), entries, pagination, hasOfflineProduct: entries.length < codes.length });
    }),
  );
  /** Copies products to a list; with `isRemoved`, moves them there. Only the member's own lists lose products. */
  const moveProducts = (c: Context, list: List, productCodes: readonly string[], isRemoved = false) => {
    const codes = productCodes.map(stripBpPrefix);
    // Counts the union, so products already in the list take no extra room: 29 plus one known and
    // one new code is 30, which fits. A refusal comes before any change to either list.
    if (new Set([...list.products, ...codes]).size > MAX_LISTS) return refuse(c, { msgCode: String(LIST_FULL) });
    const from = lists.find(({ owner, code }) => owner === list.owner && code === c.req.param('from'));
    // Must happen before adding. If both lists are the same one, the products are put back at its
    // end; in the other order they would be lost.
    if (isRemoved && from) from.products = from.products.filter((code) => !codes.includes(code));
    addProducts(list, codes);
    return c.json(listRecord(list));
  };
  shop.patch(
    '/wishlist/:from/:list',
    forOwnList(async (c, list) => {
      const { productCodes = [], isRemoveEntries } = await c.req.json<{
        productCodes?: string[];
        isRemoveEntries?: boolean;
      }>();
      return moveProducts(c, list, productCodes, isRemoveEntries);
    }),
  );
  shop.patch(
    '/wishlist/:from/:list/:product',
    forOwnList((c, list) => moveProducts(c, list, [c.req.param('product') ?? ''], true)),
  );

  // The check for undefined keeps a missing id from matching the lists that were never shared.
  const findSharedList = (id?: string) => lists.find(({ share }) => share !== undefined && share === id);
  shop.get('/wishlist/share/:id/:page/:size', (c) => {
    const list = findSharedList(c.req.param('id'));
    if (!list) return refuse(c, { msgCode: 'E150123' });
    const page = Number(c.req.param('page'));
    const size = Number(c.req.param('size'));
    // Oldest product first, unlike the owner's view of the list.
    const entries = entriesOf(c, list.products.slice(page * size, (page + 1) * size));
    return c.json({ ...listRecord(list), entries });
  });
  shop.put('/wishlist/users/current/carts/:cart/add/from/:id', (c) => {
    const list = findSharedList(c.req.param('id'));
    const cart = carts.find(c);
    if (!list || !cart) return refuse(c, { msgCode: list ? 'E111033' : 'E150123' });
    const isAvailable = (code: string) => Boolean(findProduct(code)?.stock);
    // Products that are sold out or unknown are skipped without an error.
    carts.add(cart, list.products.filter(isAvailable));
    return c.json({ code: list.code });
  });
  shop.post(
    '/wishlist/users/current/carts/:cart/add/to/:list',
    forOwnList(async (c, list) => {
      const cart = carts.find(c);
      const { productCodes = [], isRemoveEntries } = await c.req.json<{
        productCodes?: string[];
        isRemoveEntries?: boolean;
      }>();
      if (!cart) return refuse(c, { msgCode: 'E111033' });
      // Adds up the two counts, so here products already in the list do count twice, unlike in
      // `moveProducts`.
      if (list.products.length + productCodes.length > MAX_LISTS) return refuse(c, { msgCode: String(LIST_FULL) });
      addProducts(list, productCodes);
      if (isRemoveEntries) carts.remove(cart, productCodes);
      return c.json({});
    }),
  );
  shop.post(
    '/users/current/carts/:cart/shareList/:id/toWishList/:list',
    forOwnList((c, list) => {
      const codes = carts.sharedProducts(c.req.param('id') ?? '');
      if (!codes) return refuse(c, { msgCode: 'E150123' });
      addProducts(list, codes);
      return c.json(listRecord(list));
    }),
  );
}
