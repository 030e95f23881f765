import { beforeEach, expect, it } from 'vitest';
import '@/store';
import { openSandbox } from '../../../tests/sandbox';
import { getFilterGoodsList, getGoodsList } from './listings';
import type { ListingRequest } from './requests';

const { requests } = openSandbox();
beforeEach(() => void (requests.length = 0));

const sent = () => Object.fromEntries(new URL(requests.at(-1)?.url ?? '').searchParams);

const promotion = { sortType: 'allPromotionCodes', categoryCode: 'P1', promotionData: { tag: { zuduTagCode: 'T1' } } };
const BUILT = ':allPromotionCodes:allCategories:P1';
it.each<[string, ListingRequest, string]>([
  ['by its tag', { ...promotion, query: BUILT }, ':promotionTagCodes:T1'],
  ['by its code, without a tag', { ...promotion, query: BUILT, promotionData: 'text' }, '::allPromotionCodes:P1'],
  ['by its code, for redemption', { ...promotion, query: BUILT, isRedemption: true }, '::allPromotionCodes:P1'],
  [
    'with the ticked filters',
    { ...promotion, query: ':new:promotionTagCodes:T1:isSDD:true' },
    ':bestSeller:promotionTagCodes:T1:isSDD:true',
  ],
  [
    'by its tag, even if the query has its code',
    { ...promotion, query: '::allPromotionCodes:P1:isSDD:false' },
    ':bestSeller:promotionTagCodes:T1',
  ],
])('lists a promotion %s', async (_, request, query) => {
  await getGoodsList(request);
  expect(sent()).toMatchObject({ query, sort: 'bestSeller', currentPage: '0', pageSize: '10', brandRedirect: 'true' });
});

it('builds a query from the selected filters', async () => {
  const ticked = (conditionCode: string, queryCode: string, checked = true) => ({ conditionCode, queryCode, checked });
  await getGoodsList({
    keyword: 'tea',
    categoryArr: ['C1'],
    itemFilter: {
      itemOrigins: [ticked('zuduCountryOfOrigin', 'Japan'), ticked('zuduCountryOfOrigin', 'China', false)],
      itemBrands: [ticked('masterBrandName', 'Tea+Co')],
      isSDD: true,
      priceRange: { currMin: 0, currMax: 50 },
    },
  });
  expect(sent().query).toBe(
    'tea:bestSeller:masterBrandName:Tea+Co:zuduCountryOfOrigin:Japan:category:C1:isSDD:true:priceValue:[0 TO 50]',
  );
});

it.each<[ListingRequest, object]>([
  [{ categoryCode2: '04' }, { query: '::category:040000', fields: 'PRODUCT_CAROUSEL' }],
  [
    { query: ':new:category:C', isExclusive: true, productCodes: ['BP_1', 'BP_2'] },
    { query: 'BP_1, BP_2', productCodeOnly: 'true' },
  ],
  [{ query: ':new:masterBrandName:X', isExclusive: true, productCodes: ['BP_1'] }, { query: ':new:masterBrandName:X' }],
  [{ query: ':new:category:C', originalPathValue: '/search?q=%3Anew%3Acategory%3AD' }, { query: ':new:category:D' }],
  [{ query: 'milk', currentPage: 2, cameFrom: 'search' }, { currentPage: '2' }],
  [{ query: 'milk', currentPage: 2 }, { currentPage: '0' }],
])('sends the listing request %o as %o', async (request, fields) => {
  await getGoodsList(request);
  expect(sent()).toMatchObject(fields);
});

it('sends no request if there is nothing to search for', async () => {
  expect(await getGoodsList({ categoryCode: 'C' })).toEqual({ success: false });
  expect(requests).toEqual([]);
});

it('keeps the store or district when filters are applied', async () => {
  for (const place of [{ storeNumber: '101' }, { district: 'EAST' }]) {
    await getFilterGoodsList({ query: ':new:isSDD:true', ...place });
    expect(sent()).toMatchObject(place);
  }
});

it('searches by product code only if the code is not a facet value', async () => {
  await getFilterGoodsList({ query: 'BP_301200' });
  expect(sent().productCodeOnly).toBe('true');
  await getFilterGoodsList({ query: ':new:code:BP_301200' });
  expect(sent().productCodeOnly).toBeUndefined();
});
