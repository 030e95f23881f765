import type { ProductSearchResult } from '@/services/product/records';
import { getQueryDataFromQuery, getQuerySortFromQuery, getRangeByQueryItem } from './query';
import { queryTextOf } from './search';
import { getDefaultSliderValue, type RangeEntry } from './slider';

export interface SliderItem {
  name: string;
  code: string;
}

/** The conditions of a query, as pairs of facet code and value. */
export const queryConditionsOf = (query: string) => {
  const items = getQueryDataFromQuery(query);
  return items.flatMap((code, index) => (index % 2 === 0 ? [[code, items[index + 1]] as const] : []));
};
export const withConditions = (query: string, conditions: ReturnType<typeof queryConditionsOf>) =>
  [...getQuerySortFromQuery(query), ...conditions.flat().filter((item) => item !== undefined)].join(':');

export const rangeIn = (query: string, facetCode: string) => {
  const value = queryConditionsOf(query).find(([code]) => code === facetCode)?.[1];
  return value === undefined ? undefined : getRangeByQueryItem(value);
};

const rangesOf = (sliders: readonly SliderItem[], query = ''): RangeEntry[] =>
  sliders.map(({ name, code }) => ({ name, code, range: rangeIn(query, code) ?? getDefaultSliderValue() }));

export interface Ranges {
  /** The selected ranges and the full ones, both in the order of the sliders. */
  selected: readonly RangeEntry[];
  total: readonly RangeEntry[];
}

/** The slider ranges for a search result. Its full ranges start from `previousRanges`, extended only if `canGrow`. */
export function sliderRangesOf(
  { facets = [], currentQuery }: ProductSearchResult,
  sliders: readonly SliderItem[],
  previousRanges?: Ranges,
  canGrow?: boolean,
): Ranges {
  const total = previousRanges?.total.map((entry) => ({ ...entry })) ?? rangesOf(sliders);
  // A cleared slider is set to the full range, and stays so when that grows.
  const selected =
    previousRanges?.selected.map((entry, index) =>
      entry === previousRanges.total[index] ? (total[index] ?? entry) : { ...entry },
    ) ?? rangesOf(sliders, queryTextOf(currentQuery));
  for (const facet of facets)
    sliders.forEach((slider, index) => {
      const selectedRange = selected[index];
      const totalRange = total[index];
      if (!selectedRange || !totalRange || (facet.code ? facet.code !== slider.code : facet.name !== slider.name))
        return;
      const values = (facet.values ?? []).map(({ code, name = '' }) => Number.parseFloat(code ?? name)).filter(Boolean);
      const low = Math.floor(Math.min(...values));
      const high = Math.ceil(Math.max(...values));
      const [min, max] = totalRange.range;
      if (!previousRanges || canGrow) totalRange.range = [Math.min(min, low), Math.max(max, high)];
      if (!previousRanges && values.length > 0)
        selectedRange.range = [low < min ? low : selectedRange.range[0], high > max ? high : selectedRange.range[1]];
      if (previousRanges)
        selectedRange.range = [
          Math.max(selectedRange.range[0], totalRange.range[0]),
          Math.min(selectedRange.range[1], totalRange.range[1]),
        ];
    });
  return { selected, total };
}
