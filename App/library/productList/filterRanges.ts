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
  return items.flatMap((code, place) => (place % 2 === 0 ? [[code, items[place + 1]] as const] : []));
};
export const withConditions = (query: string, conditions: ReturnType<typeof queryConditionsOf>) =>
  [...getQuerySortFromQuery(query), ...conditions.flat().filter((item) => item !== undefined)].join(':');

export const rangeIn = (query: string, wanted: string) => {
  const value = queryConditionsOf(query).find(([code]) => code === wanted)?.[1];
  return value === undefined ? undefined : getRangeByQueryItem(value);
};

const rangesOf = (sliders: readonly SliderItem[], query = ''): RangeEntry[] =>
  sliders.map(({ name, code }) => ({ name, code, range: rangeIn(query, code) ?? getDefaultSliderValue() }));

export interface Ranges {
  /** The selected ranges and the full ones, both in the order of the sliders. */
  selected: readonly RangeEntry[];
  total: readonly RangeEntry[];
}

/** The slider ranges for a search result. The full ranges of `old` are kept, and only extended if `canGrow`. */
export function sliderRangesOf(
  { facets = [], currentQuery }: ProductSearchResult,
  sliders: readonly SliderItem[],
  old?: Ranges,
  canGrow?: boolean,
): Ranges {
  const total = old?.total.map((entry) => ({ ...entry })) ?? rangesOf(sliders);
  // A cleared slider is set to the full range, and stays so when that grows.
  const selected =
    old?.selected.map((entry, place) => (entry === old.total[place] ? (total[place] ?? entry) : { ...entry })) ??
    rangesOf(sliders, queryTextOf(currentQuery));
  for (const facet of facets)
    sliders.forEach((slider, place) => {
      const own = selected[place];
      const whole = total[place];
      if (!own || !whole || (facet.code ? facet.code !== slider.code : facet.name !== slider.name)) return;
      const values = (facet.values ?? []).map(({ code, name = '' }) => Number.parseFloat(code ?? name)).filter(Boolean);
      const low = Math.floor(Math.min(...values));
      const high = Math.ceil(Math.max(...values));
      const [min, max] = whole.range;
      if (!old || canGrow) whole.range = [Math.min(min, low), Math.max(max, high)];
      if (!old && values.length > 0) own.range = [low < min ? low : own.range[0], high > max ? high : own.range[1]];
      if (old) own.range = [Math.max(own.range[0], whole.range[0]), Math.min(own.range[1], whole.range[1])];
    });
  return { selected, total };
}
