/*
 * Tests who shows the popups, the list or the bar itself, and which sort option counts as
 * selected.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import type { FilterSortBarProps } from './types';
import { useFilterSortTopBarController, useSortPopupController } from './useFilterSortTopBarController';

const operations = {
  callAPI: vi.fn(),
  saveSliderData: vi.fn(),
  onFilterBtnClick: vi.fn(),
  onSortBtnClick: vi.fn(),
  onFilterApplyBtnClick: vi.fn(),
  onSortApplyBtnClick: vi.fn(),
};
const full: FilterSortBarProps['apiData'] = { facets: [{ name: 'Brand' }], sorts: [{ code: 'new' }] };
const given: Partial<FilterSortBarProps> = { apiData: full };
/**
 * `isOwn` decides who shows the popups. The props passed to `rerender` replace the initial ones,
 * so `apiData` can be swapped while a popup is open.
 */
const open = (isOwn: boolean) =>
  renderHook(
    (more: Partial<FilterSortBarProps>) =>
      useFilterSortTopBarController({ ...operations, config: { customDisplaySortFilterPopup: isOwn }, ...more }),
    { initialProps: given },
  );

it("opens and closes the list's popups", () => {
  const { result } = open(false);
  act(() => {
    result.current.onFilterBtnClick();
    result.current.filterProps.onCancelBtnClick();
    result.current.onSortBtnClick();
    result.current.sortProps.onCancelBtnClick();
  });
  for (const one of [operations.onFilterBtnClick, operations.onSortBtnClick])
    expect(one.mock.calls).toEqual([[true], [false]]);
  // The list shows its popups itself, so the bar's own flags stay false.
  expect([result.current.filterVisible, result.current.sortVisible]).toEqual([false, false]);
});

it('opens its own popups only if they have content, and can always close them', () => {
  const { result, rerender } = open(true);
  const visible = () => [result.current.filterProps.visible, result.current.sortProps.visible];
  const press = () =>
    act(() => {
      result.current.onFilterBtnClick();
      result.current.onSortBtnClick();
    });
  press();
  expect(visible()).toEqual([true, true]);
  // The new data has no facets or sorts. Closing must still work, or the open popups would be
  // stuck, while pressing the buttons again opens nothing.
  rerender({ apiData: {} });
  act(() => {
    result.current.onFilterPopupCancelBtnClick();
    result.current.onSortPopupCancelBtnClick();
  });
  expect(visible()).toEqual([false, false]);
  press();
  expect(visible()).toEqual([false, false]);
});

it.each([
  [[false, true, false, true], 3],
  [[false, false], 0],
  [undefined, 0],
])('finds the selected sort in %j', (marks, selected) => {
  const sortData = marks?.map((mark, index) => ({ name: `${index}`, selected: mark }));
  const { result } = renderHook(() => useSortPopupController({ sortData }));
  expect(result.current).toEqual({ selected, sortItemList: Object.keys(marks ?? []) });
});
