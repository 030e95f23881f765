/*
 * Turns the facets of a search answer into the option lists of the filter panels, choosing each
 * list by the facet's name in either language. A price facet yields a range and a delivery facet a
 * flag instead of options. Lists without a matching facet stay unset, which filterData fills with
 * its defaults.
 */
import type { Facet } from '@/services/product/records';
import type { FilterLists, ItemFilterOption } from './filterData';

type List = Exclude<keyof FilterLists, 'isSDD' | 'priceRange'>;

/** The facets that the filter panels support, by their names in the server's two languages. */
const PANELS: Readonly<Record<string, [list: List, id: keyof ItemFilterOption]>> = {
  Category: ['itemCategories', 'categoryCode'],
  種類: ['itemCategories', 'categoryCode'],
  Brand: ['itemBrands', 'brandCode'],
  品牌: ['itemBrands', 'brandCode'],
  Origin: ['itemOrigins', 'countryCode'],
  原產地: ['itemOrigins', 'countryCode'],
  Promotion: ['itemOffers', 'code'],
  推廣優惠: ['itemOffers', 'code'],
  Review: ['itemScores', 'id'],
  評分: ['itemScores', 'id'],
  Size: ['itemSizes', 'itemSizeUnit'],
  尺寸: ['itemSizes', 'itemSizeUnit'],
  Color: ['itemColors', 'colorHexCode'],
  顏色: ['itemColors', 'colorHexCode'],
  Type: ['itemTypes', 'id'],
  類別: ['itemTypes', 'id'],
  'Advanced Options': ['itemAdvancedOption', 'advanceOption'],
  進階選項: ['itemAdvancedOption', 'advanceOption'],
};
const PRICE = ['Price', '價格'];
const DELIVERY = ['Delivery Options', '送貨方式'];

/** The options in the filter panels for the facets of a search. */
export function filterLists(facets: readonly Facet[], isSDD = false): Partial<FilterLists> {
  // The flag stays false unless the answer has a delivery facet with values, whatever the caller
  // passes.
  const lists: Partial<FilterLists> = { isSDD: false };
  for (const { name: facet = '', code: conditionCode, values } of facets) {
    // Skipping empty facets also keeps the price range finite, as the minimum of no numbers is
    // Infinity.
    if (!values?.length) continue;
    // Used for prices only, whose codes must be numeric: 50, 120 and 80 give the range 50 to 120.
    const codes = values.map(({ code }) => Number(code));
    if (PRICE.includes(facet)) lists.priceRange = { min: Math.min(...codes), max: Math.max(...codes) };
    if (DELIVERY.includes(facet)) lists.isSDD = isSDD;
    const [list, id] = PANELS[facet] ?? [];
    if (!list || !id) continue;
    // The query is stored twice, for a brand under both brandCode and query. A later facet for the
    // same list replaces the earlier options.
    lists[list] = values.map(({ name, selected, query, code, count }) => ({
      [id]: query?.query?.value,
      name,
      checked: selected,
      query: query?.query?.value,
      queryCode: code,
      conditionCode,
      itemCount: count,
    }));
  }
  return lists;
}
