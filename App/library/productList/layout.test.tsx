/*
 * Checks the list's layout without drawing a list: which rows `getFlatListData` makes from
 * products and settings, how wide `getProductWidth` makes a card, and when the filter bar slides
 * away. Rows are turned into short texts, so that an expected list can be read at a glance. The
 * bar's hook runs on fake timers, which lets its animation finish at once.
 */
import { act, renderHook } from '@testing-library/react';
import { describe, expect, it, vi } from 'vitest';
import { FilterSortViewStyle, FlatListDataType, ManualLoadingStatus, ProductSourceType } from './enums';
import { getFlatListData, getProductWidth, type ListState } from './layout';
import type { LayoutProps } from './types';
import { useFilterBar } from './useFilterBar';

/**
 * Turns the enum around, so that type 3 reads as `ProductData`.
 */
const names = Object.fromEntries(Object.entries(FlatListDataType).map(([name, type]) => [type, name]));
const products = (count: number) => Array.from({ length: count }, (_, index) => ({ code: `${index}` }));
const source = { type: ProductSourceType.rawQuery, data: 'milk' };

/** Each row as text: the codes of products, the names of custom components, and the types of everything else. */
function rowsOf(count: number, props: Partial<LayoutProps> = {}, state: Partial<ListState> = {}) {
  // Page 0 of 1 is a complete result, so by default the rows close with `end`. `state` is spread
  // last, and `more` thereby replaces `last` but not the products, which are passed separately.
  const last = { products: products(count), pagination: { currentPage: 0, totalPages: 1 } };
  const { rows } = getFlatListData([last], { source, ...props }, { isDone: true, last, ...state });
  // Text is the name of a custom component, and a product has a code; a cell with neither falls
  // back to the name of its type.
  const nameOf = ({ type, data }: { type: number; data?: unknown }) =>
    typeof data === 'string' ? data : ((data as { code?: string } | undefined)?.code ?? names[type]);
  return rows.map(({ data }) => data.map(nameOf).join(' '));
}
/**
 * Page 0 of 2 means that another page is still to come.
 */
const more = { last: { pagination: { currentPage: 0, totalPages: 2 } } };
const header = <i />;

describe('a list has the rows', () => {
  // The rows are computed while the table is built, before any case runs. With two columns, five
  // products and a page to come, product 4 is held back until it has a neighbour; without a
  // further page, a short line is padded instead. Among the inserted components, B has a volume of
  // 1 and shares its line with an empty cell, A takes a whole line, and C is left out because
  // position 9 lies beyond the two products.
  it.each<[string, string[], string[]]>([
    ['of full lines, and more to come', rowsOf(4, {}, more), ['0 1', '2 3', 'Loading']],
    ['without the incomplete line that the next page fills up', rowsOf(5, {}, more), ['0 1', '2 3', 'Loading']],
    [
      'with the last line padded',
      rowsOf(4, { itemDisplayType: { columns: 3 } }),
      ['0 1 2', '3 NullContent NullContent', 'end'],
    ],
    [
      'that a screen inserts between them',
      rowsOf(2, {
        addCustomComponent: [
          { index: 0, component: 'A' },
          { index: 0, component: 'B', componentVolume: 1 },
          { index: 9, component: 'C' },
        ],
      }),
      ['B NullContent', 'A', '0 1', 'end'],
    ],
    [
      'with the filter bar below the header',
      rowsOf(1, { contentHeader: header, setFilterSortView: { type: FilterSortViewStyle.inContentHeaderBottom } }),
      ['headerFilter', '0 NullContent', 'end'],
    ],
    [
      'with the filter bar above the header',
      rowsOf(0, { contentHeader: header, setFilterSortView: { type: FilterSortViewStyle.inItemOnContentHeader } }),
      ['filter', 'Header'],
    ],
    ['of a list without results', rowsOf(0, { APINoDataComponent: header }), ['noData']],
    ['of a list that failed to load', rowsOf(0, { APINoDataComponent: header }, { hasFailed: true }), ['NullContent']],
    [
      'of a list whose loading status the screen sets',
      rowsOf(2, {}, { manual: ManualLoadingStatus.firstTimeLoading }),
      ['0 1', 'firstTimeLoading'],
    ],
    ['of a list that the screen has marked as finished', rowsOf(2, {}, { ...more, isFinished: true }), ['0 1', 'end']],
  ])('%s', (_, rows, expected) => expect(rows).toEqual(expected));

  // Each result is a section with its own header, even the second one, which has no products.
  // Three products fill one line and half of another, which is padded because a section does not
  // run on into the next.
  it('of its sections, with custom components at their positions', () => {
    const { rows } = getFlatListData(
      [{ products: products(3) }, {}],
      {
        source: { type: ProductSourceType.multiSectionQueryOrSearch, data: { title: ['Milk'] } },
        addCustomComponent: [
          { index: 0, component: 'A' },
          { index: 4, component: 'B' },
        ],
      },
      { isDone: true, isMulti: true },
    );
    expect(rows.map(({ data }) => data.map(({ type }) => names[type]).join(' '))).toEqual([
      'CustomComponent',
      'sectionHeader',
      'ProductData ProductData',
      'ProductData NullContent',
      'CustomComponent',
      'sectionHeader',
    ]);
    // There is one title for two sections, so the second falls back to an empty one.
    expect(rows[1]?.data[0]?.data).toMatchObject({ index: 0, title: 'Milk', itemConfig: null });
    expect(rows[5]?.data[0]?.data).toMatchObject({ index: 1, title: '' });
  });
});

// Padding leaves 380 of 400, or 190 for each of two columns. A card gives up 4 on every side that
// has a neighbour: 186 at an edge, 182 in between. In a horizontal list, both widths are 182. Four
// columns fill 800 exactly: two cards of 196, two of 192 and three gaps of 8.
it('widens the products at the edges of a row by half a gap', () => {
  const props = { source, itemLeftRightSpacing: 8, flatListPadding: { padding: 10 } };
  expect(getProductWidth(props, 400)).toEqual([186, 182]);
  expect(getProductWidth({ ...props, itemDisplayType: { horizontal: true } }, 400)).toEqual([182, 182]);
  expect(getProductWidth({ ...props, itemDisplayType: { columns: 4 } }, 820)).toEqual([196, 192]);
});

it('hides the filter bar when scrolling down and shows it when scrolling up', () => {
  vi.useFakeTimers();
  const view = { type: FilterSortViewStyle.onTop, animationBar: { animation: true } };
  const { result } = renderHook(() => useFilterBar(view));
  const places: number[] = [];
  // The single slot is overwritten on each step, so it ends up with the position where the
  // animation stopped.
  result.current.filterBarAnimation.addListener(({ value }) => void (places[0] = value));
  // Each offset is compared with the one before, so the order of the calls matters. The 400 ms let
  // the animation run to its end before the position is read.
  const after = (offset: number) => {
    act(() => {
      result.current.animationFilterSortBar(offset);
      vi.advanceTimersByTime(400);
    });
    return places[0];
  };
  // At 140 the list is still far from its top, yet the bar returns: the direction of scrolling
  // decides, not the offset.
  expect([after(10), after(150), after(140)]).toEqual([0, -60, 0]);
  vi.useRealTimers();
});
