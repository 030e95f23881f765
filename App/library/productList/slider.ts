export type Range = [min: number, max: number];
export interface RangeEntry {
  name?: string;
  code?: string;
  range: Range;
}

/** The initial minimum. It is larger than any real value, so the first one replaces it. */
export const nullSliderValue = 99999999;
export const getDefaultSliderValue = (): Range => [nullSliderValue, 0];

export const getSliderDataByCode = (facetCode: string, ranges: readonly RangeEntry[]): Range | [] =>
  ranges.find(({ code, name }) => code === facetCode || name === facetCode)?.range ?? [];

export function getSliderValue(code: string, selected: readonly RangeEntry[], total: readonly RangeEntry[]) {
  const selectedData = getSliderDataByCode(code, selected);
  const minMaxData = getSliderDataByCode(code, total);
  const minMax: Range = [Math.floor(minMaxData[0] ?? NaN), Math.ceil(minMaxData[1] ?? NaN)];
  // An empty range cannot be adjusted, so the slider is disabled.
  if (!(minMax[0] < minMax[1]))
    return { selectedData, minMaxData, values: [0, 1], minMax: [0, 1], enabledClick: false };
  return { selectedData, minMaxData, values: [...selectedData], minMax, enabledClick: true };
}
