import { expect, it } from 'vitest';
import { appliedPrice, removeFacetValues, priceQuery, withoutPreselectedFilters, withSortField } from './filterQuery';

const asked = (value: string) => ({ currentQuery: { query: { value } } });

it.each([
  ['milk:category:X', 'milk::category:X'],
  [':bestSeller:category:X', ':bestSeller:category:X'],
  ['milk:category:X:bestSeller', 'milk:X:bestSeller'],
  [':price-asc:brand:Y:', ':price-asc:brand:Y'],
  ['new milk:masterBrandName:newage', 'new milk::masterBrandName:newage'],
  ['milk', 'milk'],
])('sends "%s" as "%s"', (query, sent) => {
  const sorts = ['bestSeller', 'price-asc', 'new'].map((code) => ({ code }));
  expect(withSortField(query, { sorts })).toBe(sent);
});

it.each([
  [':bestSeller:category:X', ':bestSeller:category:X:priceValue:[10 TO 50]'],
  [':bestSeller:priceValue:%5B1+TO+9%5D:brand:A%2B', ':bestSeller:brand:A%2B:priceValue:[10 TO 50]'],
  ['priceValue:bestSeller', 'priceValue:bestSeller:priceValue:[10 TO 50]'],
])('adds a price range to "%s"', (query, narrowed) => {
  expect(priceQuery(asked(query), [10, 50])).toBe(narrowed);
  expect(priceQuery(asked(narrowed))).toBe(narrowed.replace(':priceValue:[10 TO 50]', ''));
});

it.each([
  ['[10 TO 50]', [10, 50]],
  ['%5B9.5+TO+12.9%5D', [9, 13]],
  ['12.5', undefined],
])('reads the price range "%s"', (facetValueCode, range) => {
  expect(appliedPrice({ breadcrumbs: [{ facetCode: 'priceValue', facetValueCode }] })).toEqual(range);
});

it('clears the values of one facet, however the server has encoded them', () => {
  const codes = ['Tea', 'Tea Co', 'A+ Foods', 'M&M', '禾日子'];
  const written = 'brand:Tea+Co:brand:A%2B+Foods:brand:M%26M:brand:Tea:brand:%E7%A6%BE%E6%97%A5%E5%AD%90';
  const query = `tea:bestSeller:origin:Tea:${written}:brand:Kept`;
  expect(removeFacetValues(asked(query), 'brand', codes)).toBe('tea:bestSeller:origin:Tea:brand:Kept');
});

it.each([
  [
    ':new:category:03:masterBrandName:A:promotionTagCodes:P:priceValue:[1 TO 9]',
    ':new:category:03:promotionTagCodes:P',
  ],
  // Everything up to the category defines the list itself.
  [':new:masterBrandName:A:category:03', ':new:masterBrandName:A:category:03'],
  [':new:masterBrandName:A', ':new:masterBrandName:A'],
  ['', ''],
])('removes preselected filters from "%s", which gives "%s"', (query, whole) => {
  expect(withoutPreselectedFilters(query)).toBe(whole);
});
