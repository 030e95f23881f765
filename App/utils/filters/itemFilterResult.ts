import type { FilterLists, ItemFilterOption, PriceSliderRange } from '@/utils/listing/filterData';

type ListName = Exclude<keyof FilterLists, 'isSDD' | 'priceRange'>;

/**
 * Each group with the list that it is built from, and the property in which that list's options keep their full query.
 */
const GROUPS = [
  ['category', 'itemCategories', 'categoryCode'],
  ['brand', 'itemBrands', 'brandCode'],
  ['buyItAgain', 'itemTypes', 'id'],
  ['offers', 'itemOffers', 'code'],
  ['origin', 'itemOrigins', 'countryCode'],
  ['advanceOption', 'itemAdvancedOption', 'advanceOption'],
  ['advancedType', 'itemTypes', 'id'],
] as const satisfies readonly (readonly [string, ListName, keyof ItemFilterOption])[];

/** The choices in the filter panel, as search terms. Groups without a choice are missing. */
export type ItemFilterResult = { [Group in (typeof GROUPS)[number][0]]?: readonly string[] } & {
  isSDD?: boolean;
  priceLimit?: { min: number; max: number };
};

export const isPriceRangeNarrowed = ({ min, max, currMin, currMax }: PriceSliderRange) =>
  currMin !== undefined && currMax !== undefined && (currMin !== min || currMax !== max);

function selectedTerms(options: readonly ItemFilterOption[], search: keyof ItemFilterOption) {
  // A brand that was selected in the list of all brands may not be offered by this one, and then has no codes.
  const selectedOptions = options.filter(
    ({ checked, conditionCode, queryCode }) => checked && conditionCode && queryCode,
  );
  return selectedOptions.map((option, index) => {
    // The first term keeps the brand that defines the whole list.
    const [brand = ''] = (index === 0 && /productBrandCode:.+?:/.exec(String(option[search]))) || [];
    return `:${brand}${option.conditionCode}:${option.queryCode}`;
  });
}

export function itemFilterResult(lists: FilterLists): ItemFilterResult {
  const groups = GROUPS.map(([group, list, search]) => [group, selectedTerms(lists[list], search)] as const);
  const { isSDD, priceRange } = lists;
  const { currMin: min = 0, currMax: max = 0 } = priceRange;
  return {
    ...Object.fromEntries(groups.filter(([, chosen]) => chosen.length > 0)),
    ...(isSDD && { isSDD }),
    ...(isPriceRangeNarrowed(priceRange) && { priceLimit: { min, max } }),
  };
}
