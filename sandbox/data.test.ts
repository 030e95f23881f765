import { readdirSync, readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import bank from './bank-offers/data.json';
import cart from './cart/data.json';
import { timeslots } from './cart/timeslots';
import offers from './checkout/offers/data.json';
import { campaigns } from './coupons/stamps.json';
import { stores } from './delivery/stores';
import banners from './home/banners.json';
import { bundleItems, bundlePrice } from './product/bundles';
import bundles from './product/bundles.json';
import { stripBpPrefix, products } from './product/catalogue';
import { lineTotal } from './product/deals';
import { sellingPrice } from './product/facets';
import { readQuery, matchesTerm } from './product/query';
import { stockIn } from './product/stock';

const files = ['sandbox', 'App/i18n'].flatMap((folder) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    // One tab of the showroom is incomplete on purpose.
    .filter((name) => name.endsWith('.json') && !name.endsWith('broken.json'))
    .map((name) => ({ name, text: readFileSync(`${folder}/${name}`, 'utf8') })),
);

/** All objects in the data, at any depth. */
const objectsIn = (value: unknown): Readonly<Record<string, unknown>>[] =>
  typeof value === 'object' && value !== null
    ? [value as Readonly<Record<string, unknown>>, ...Object.values(value).flatMap(objectsIn)]
    : [];
const objects = files.flatMap(({ name, text }) => objectsIn(JSON.parse(text)).map((one) => ({ name, one })));

/** Links to product lists, and the search queries that they stand for. */
const LISTS: readonly (readonly [link: RegExp, query: string])[] = [
  [/^.*(?:PLO?PC|HDEPLPAC|\/l?c|\/sp)\/([\w-]+)$/, '::allCategories:$1'],
  [/^.*(?:BRD|\/b)\/(\w+)$/, '::productBrandCode:$1'],
  [/^.*lfc\/(\w+)\/(\d+)$/, '::flagshipStore:$1:allCategories:$2'],
];
/** The codes of the products that a link lists. The express shop lists only what a rider can deliver. */
function codesBehindLink(link: string) {
  const list = LISTS.find(([pattern]) => pattern.test(link));
  if (!list) return undefined;
  const { terms } = readQuery(link.replace(...list));
  const where = link.startsWith('HDE') ? { deliveryMode: 'HomeExpressDelivery-zuvar' } : undefined;
  return products
    .filter(
      (one) => !one.isOption && terms.every((term) => matchesTerm(one, term)) && (!where || stockIn(one, where) > 0),
    )
    .map(({ code }) => stripBpPrefix(code));
}

/** Data files have lists of codes either as an array or as a single string. */
const listOf = (value: unknown) =>
  [value].flat().flatMap((codes) => (typeof codes === 'string' ? codes.split(/[\s,]+/).filter(Boolean) : []));
const LINKS = ['link', 'opens', 'urlLink', 'searchQuery'];

it('links only to lists that have products, including all those that are shown beside the link', () => {
  const broken = objects.flatMap(({ name, one }) => {
    // A message names its product list once, or for each language.
    const codes = typeof one.langingRefVal === 'string' ? (one.langingRefVal.match(/[\w-]{6,}/g) ?? []) : [];
    const links = [...LINKS.map((field) => one[field]), ...codes.map((code) => `PLPC/${code}`)].filter(
      (link) => typeof link === 'string',
    );
    const beside = [
      ...listOf(one.productCodes).map(stripBpPrefix),
      ...listOf(one.categoryCodes).flatMap((code) => codesBehindLink(`PLPC/${code}`) ?? []),
    ];
    return links.flatMap((link) => {
      const found = codesBehindLink(link);
      const missing = found && beside.filter((code) => !found.includes(code));
      return found?.length === 0 || missing?.length ? [{ name, link, missing }] : [];
    });
  });
  expect(broken).toEqual([]);
});

const amountsIn = (text: string) =>
  Array.from(text.matchAll(/\$ ?([\d,.]*\d)/g), ([, amount = '']) => Number(amount.replace(',', '')));

it('has the same amounts in both languages', () => {
  const texts = objects.flatMap(({ one: { EN, ZT } }) =>
    typeof EN === 'string' && typeof ZT === 'string' ? [{ EN, ZT }] : [],
  );
  const sorted = (text: string) =>
    amountsIn(text)
      .toSorted((a, b) => a - b)
      .join();
  expect(texts.filter(({ EN, ZT }) => sorted(EN) !== sorted(ZT))).toEqual([]);
});

it('describes each coupon with its real value', () => {
  const wrong = offers.coupons.filter(({ value, from, name, description, collect }) => {
    const picture = Object.entries(banners).find(([key]) => key === collect?.banner)?.[1];
    const said = [name.EN, description.EN, picture?.EN ?? '', picture?.more.EN ?? ''].flatMap(amountsIn);
    return said.some((amount) => amount !== value && amount !== from);
  });
  expect(wrong).toEqual([]);
});

it.each(Object.keys(bundles))('sells the set "%s" for less than its products cost with their own offers', (name) => {
  const costs = bundleItems(name).map(({ product, quantity }) => lineTotal(product, quantity, { isMember: true }));
  expect(bundlePrice(name).now).toBeLessThan(costs.reduce((sum, cost) => sum + cost, 0));
});

const cheapest = (name: RegExp) =>
  Math.min(...products.filter((one) => name.test(one.name.EN)).map((one) => sellingPrice(one)));
const worthOf = (wanted: string) =>
  offers.bankOffers.flatMap(({ uid, value = 0, from = 0 }) => (uid === wanted ? [value, from] : []));
// The last slot covers the store's opening hours; today's may start later.
const pickUp = timeslots({ mode: { type: 'PICKUP_MIXED' }, store: stores[0] }).at(-1);

/** Patterns in the texts, and the numbers that they must contain. */
it.each([
  [/free(?: delivery)? from \$(\d+)/gi, [cart.freeFrom]],
  [/home delivery costs \$(\d+), and is free for orders from \$(\d+)/gi, [cart.deliveryFee, cart.freeFrom]],
  [
    /express delivery costs \$(\d+), and is free for orders from \$(\d+)/gi,
    [cart.express.deliveryFee, cart.express.freeFrom],
  ],
  [
    /"DELIVERY_FEE": "\$(\d+)",\s+"DELIVERY_MINIMUM_FEE": "\$(\d+)"/g,
    [cart.express.deliveryFee, cart.express.freeFrom],
  ],
  [/below \$(\d+), a small order costs \$(\d+)/gi, [cart.express.smallOrder.below, cart.express.smallOrder.fee]],
  [/placed it, between (\d+:00) and (\d+:00)/g, pickUp?.value.slots[0]?.name.split(' - ')],
  [/(\d+) points are worth \$1\b/g, [offers.pointsPerDollar]],
  [/\$(\d+) off from \$(\d+), or \$(\d+) off from \$([\d,]+)/g, [...worthOf('bankday20'), ...worthOf('bankday80')]],
  [/\$(\d+) off (?:each order that you pay )?with a linked card/g, worthOf('linked20').slice(0, 1)],
  [/\$20 e-voucher when you pay \$(\d+)/g, [bank.eVoucherFrom]],
  [/stamp for every \$(\d+)\b(?! of)/g, [campaigns[0]?.dollars]],
  [/stamp for every \$(\d+) of fresh/g, [campaigns[1]?.dollars]],
  [/Ribeye from \$([\d.]+)/g, [cheapest(/Ribeye/).toFixed(2)]],
  [/Sauces from \$([\d.]+)/g, [cheapest(/Pasta Sauce/).toFixed(2)]],
])('has the right numbers in all texts that match %s', (pattern, truth) => {
  const matches = files
    .filter(({ name }) => !name.endsWith('offers/data.json'))
    .flatMap(({ name, text }) =>
      Array.from(text.matchAll(pattern), (found) => `${name}: ${found.slice(1).join(' ').replaceAll(',', '')}`),
    );
  expect(matches.length).toBeGreaterThan(0);
  expect(matches.filter((one) => !one.endsWith(`: ${truth?.join(' ')}`))).toEqual([]);
});
