/** A facet's value, as shown in the filter panels. */
export interface ItemFilterOption {
  name?: string;
  checked?: boolean;
  /** The full query with this value selected. */
  query?: string;
  /** The codes of the facet and the value, as used in a query. */
  conditionCode?: string;
  queryCode?: string;
  itemCount?: number;
  /** The query again. Its key depends on the kind of filter. */
  categoryCode?: string;
  brandCode?: string;
  countryCode?: string;
  code?: string;
  id?: string;
  itemSizeUnit?: string;
  colorHexCode?: string;
  advanceOption?: string;
}
type Options = readonly ItemFilterOption[];

/** The lowest and highest price, and the chosen ones once the slider has been moved. */
export interface PriceSliderRange {
  min?: number;
  max?: number;
  currMin?: number;
  currMax?: number;
}

export interface FilterLists {
  itemBrands: Options;
  itemCategories: Options;
  itemColors: Options;
  itemOffers: Options;
  itemOrigins: Options;
  itemSizes: Options;
  itemTypes: Options;
  itemScores: Options;
  itemAdvancedOption: Options;
  /** Only products that a supplier delivers. */
  isSDD: boolean;
  priceRange: PriceSliderRange;
}

/** The count of selected values for each list; categories are not counted. */
const selectedCounts = {
  itemBrands: 'itemBrandsCheckCount',
  itemColors: 'itemColorsCheckCount',
  itemSizes: 'itemSizesCheckCount',
  itemTypes: 'itemTypesCheckCount',
  itemOrigins: 'itemOriginsCheckCount',
  itemScores: 'itemScoresCheckCount',
  itemAdvancedOption: 'itemAdvancedOptionCheckCount',
  itemOffers: 'priceAndOffersCheckCount',
} as const;
export type CheckCount = (typeof selectedCounts)[keyof typeof selectedCounts];
export const CHECK_COUNTS: readonly CheckCount[] = Object.values(selectedCounts);

/** How many values a panel shows before it is expanded. */
interface Lengths {
  initialBrandsLength: number;
  initialCategoriesLength: number;
  initialOriginsLength: number;
  initialTypeLength: number;
}
export interface FilterData extends FilterLists, Lengths, Record<CheckCount, number> {
  totalCheckedCount: number;
  totalRealCheckedCount: number;
}

/** Adds the counts of selected values to the lists. */
export function filterData({
  itemBrands = [],
  itemCategories = [],
  itemColors = [],
  itemOffers = [],
  itemOrigins = [],
  itemSizes = [],
  itemTypes = [],
  itemScores = [],
  itemAdvancedOption = [],
  isSDD = false,
  priceRange = {},
  totalRealCheckedCount = 0,
  initialBrandsLength = 10,
  initialCategoriesLength = 3,
  initialOriginsLength = 10,
  initialTypeLength = 3,
}: Partial<FilterData> = {}): FilterData {
  const lists = {
    itemBrands,
    itemColors,
    itemSizes,
    itemTypes,
    itemOrigins,
    itemScores,
    itemAdvancedOption,
    itemOffers,
  };
  const countChecked = (list: Options) => list.filter(({ checked }) => checked).length;
  const counts = Object.fromEntries(
    Object.entries(selectedCounts).map(([list, count]) => [count, countChecked(lists[list as keyof typeof lists])]),
  ) as Record<CheckCount, number>;
  return {
    ...lists,
    ...counts,
    itemCategories,
    isSDD,
    priceRange,
    totalCheckedCount: Object.values(counts).reduce((sum, count) => sum + count, 0),
    totalRealCheckedCount,
    initialBrandsLength,
    initialCategoriesLength,
    initialOriginsLength,
    initialTypeLength,
  };
}
