/*
 * Checks the product data files against each other, the price calculation with small made-up
 * deals, and the answers of the product routes. The data is checked as loaded by the catalogue, so
 * a fault in a file shows up here by its product code. The tests of the routes share one sandbox,
 * and the last one adds a review to it, so it compares counts from before and after instead of
 * fixed numbers.
 */
import { expect, it } from 'vitest';
import { createSandbox } from '../app';
import bundles from './bundles.json';
import { categories, findProduct, products, type Category } from './catalogue';
import { lineTotal } from './deals';
import { packs } from './packs';
import { productPicture } from './pictures';
import { shelves } from './shelves';

const { commerce, members } = createSandbox();
const get = async (path: string) => (await commerce.request(`/api/v2/zuvar${path}`)).json() as Promise<unknown>;

/**
 * A category without children is a lowest one and returns its own code; the others return those of
 * their descendants.
 */
const lowest = (category: Category): string[] => category.children?.flatMap(lowest) ?? [category.code];

it('has consistent data files', () => {
  expect(products.length).toBeGreaterThan(600);
  const codes = products.map(({ code }) => code);
  expect(codes.filter((code, index) => codes.indexOf(code) !== index)).toEqual([]);
  // Products are created by walking the category tree, so a shelf under any other code would be
  // left out without an error.
  expect(Object.keys(shelves).toSorted()).toEqual(categories.flatMap(lowest).toSorted());

  // A size without a price gives NaN. The negated comparison catches that as well as zero, while
  // "price <= 0" would let NaN pass.
  const faults = products.filter(
    ({ price, name, picture }) =>
      !(price > 0) || !/\p{Script=Han}/u.test(name.ZT) || !(picture.pack === 'loose' || picture.pack in packs),
  );
  expect(faults.map(({ code }) => code)).toEqual([]);
  // Throws for an emoji without an image.
  products.forEach((product) => productPicture(product, 0));

  // A set skips codes that it can't find, so a wrong one would quietly make the set smaller and
  // cheaper.
  const mentioned = Object.values(bundles).flatMap(Object.keys);
  expect(mentioned.filter((code) => !findProduct(code))).toEqual([]);
});

const member = { isMember: true };
const other = { isMember: false };
const flashSale = { price: 6, quota: 9, left: 2 };

// The regular price is 10. Three pieces with a tier of 2 for 18 cost 18 + 10 = 28. In the flash
// sale only 2 are left at 6, so three cost 12 + 10 = 22, or the full 30 for pick-up.
it.each([
  ['the reduced price', { promotionPrice: 8 }, 3, other, 24],
  ['the member price, for members', { promotionPrice: 8, memberPrice: 7 }, 1, member, 7],
  ['the reduced price, for others', { promotionPrice: 8, memberPrice: 7 }, 1, other, 8],
  [
    'the largest tiers first',
    {
      tiers: [
        { quantity: 2, total: 18 },
        { quantity: 3, total: 24 },
      ],
    },
    6,
    other,
    48,
  ],
  ['single items beyond the tier', { tiers: [{ quantity: 2, total: 18 }] }, 3, other, 28],
  [
    'the lower of two tiers of the same size',
    { tiers: [{ quantity: 2, total: 18 }], memberTiers: [{ quantity: 2, total: 16 }] },
    2,
    member,
    16,
  ],
  ['no member tier for non-members', { memberTiers: [{ quantity: 2, total: 10 }] }, 2, other, 20],
  ['the flash sale price only for the items left in it', { flashSale }, 3, other, 22],
  ['no flash sale price for pick-up', { flashSale }, 3, { ...other, collects: true }, 30],
])('charges %s', (_, deal, quantity, buyer, total) => {
  // The deal is spread last, so that it replaces the empty defaults.
  expect(lineTotal({ price: 10, tiers: [], memberTiers: [], hasGift: false, ...deal }, quantity, buyer)).toBe(total);
});

it('has the irregular answers that the app must cope with', async () => {
  const withTiers = products.find(({ memberTiers }) => memberTiers.length > 0);
  const insideText = await get(`/products/${withTiers?.code}/multiBuy`);
  // After parsing, the answer is still a string. It ends with a comma before the closing brace and
  // then a quotation mark, so it can't simply be parsed a second time.
  expect(insideText).toEqual(expect.stringMatching(/,}"$/));
  expect(await get('/products/404')).toEqual({ errorMessage: expect.any(String) as string });
  expect(await get('/products/301000/flashSale')).toEqual({});
  expect(await get('/validate/bundle/breakfast')).toMatchObject({ errors: [{ msgCode: 'E118001' }] });
  expect(await get('/products/search?query=vouchers')).toMatchObject({
    products: [],
    keywordRedirectUrl: '/c/14010200',
  });
});

it('lists only the first colour of a product, and offers the others on its page', async () => {
  const page = (await get('/products/search?query=bath+towel')) as { products: { code: string }[] };
  const [towel] = page.products;
  expect(page.products).toHaveLength(1);
  const { variantType, baseOptions } = (await get(`/products/${towel?.code}`)) as {
    variantType: string;
    baseOptions: { options: { code: string }[] }[];
  };
  // The options are left out of lists, but each must still be found by its code.
  const codes = baseOptions[0]?.options.map(({ code }) => code) ?? [];
  expect([variantType, codes.length, codes.every(findProduct)]).toEqual(['ColorVariant', 4, true]);
});

it('accepts a review, but not an empty one', async () => {
  const headers = { Authorization: `bearer ${members.issue(members.members[0]).access_token}` };
  const request = async (path: string, body?: object) => {
    const request = body ? { method: 'POST', headers, body: JSON.stringify(body) } : { headers };
    return (await commerce.request(`/api/v2/zuvar/reviews${path}`, request)).json() as Promise<unknown>;
  };
  const unrated = async () => (await request('?isReviewed=false')) as { pagination: { totalCount: number } };
  const before = (await unrated()).pagination.totalCount;
  const send = (comment: string) =>
    request('/order/ZUVAR90009417', { reviews: [{ comment, rating: 5, alias: 'Ming', productCode: '301200' }] });
  expect(await send('')).toMatchObject({ errorCode: expect.any(String) as string });
  // A refused review must leave the product among those waiting for one.
  expect((await unrated()).pagination.totalCount).toBe(before);
  expect(await send('Tastes of summer')).toEqual({});
  expect((await unrated()).pagination.totalCount).toBe(before - 1);
  const { reviews: shown } = (await get('/products/301200/paginatedReviews')) as { reviews: { comment: string }[] };
  // The new review has to come first in the product's list.
  expect(shown[0]?.comment).toBe('Tastes of summer');
});
