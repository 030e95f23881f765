/*
 * Checks the two ways the page limits work: a row far from the viewport skips new props, and rows
 * are rendered only once they come near. The first test rerenders a `HomeRow` and records the
 * focus values its module receives, while the second drives `useRenderedRows` with a stubbed
 * scroll position.
 */
import { act, render, renderHook } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { priorityImages } from '@/components/kit/image';
import CustomModuleRegistry from '@/custom-module/CustomModuleRegistry';
import { createScrollRestore } from './createScrollRestore';
import { HomeRow, type SharedModuleProps } from './HomeRow';
import { useRenderedRows } from './useRenderedRows';

afterEach(() => {
  delete CustomModuleRegistry.SwiperModule;
});

it('does not update a row far out of view, and later notifies it that the shopper had left', () => {
  const onFocusChange = vi.fn<(isFocus?: boolean) => void>();
  CustomModuleRegistry.SwiperModule = ({ isFocus }) => {
    onFocusChange(isFocus);
    return null;
  };
  const item = { id: 'imageModule' };
  const row = (page: SharedModuleProps, isNear: boolean) => (
    <HomeRow
      item={item}
      index={0}
      page={page}
      isNear={isNear}
      isOnScreen={isNear}
      onItemLayout={vi.fn()}
      subscribeToScroll={vi.fn()}
    />
  );
  const { rerender } = render(row({ isFocus: true }, true));
  rerender(row({ isFocus: false }, false));
  // The same object is passed twice, so only `isNear` differs in the last render. The module must
  // still get the missed `false` before `true`.
  const back = { isFocus: true };
  rerender(row(back, false));
  expect(onFocusChange.mock.calls).toEqual([[true]]);
  rerender(row(back, true));
  expect(onFocusChange.mock.calls).toEqual([[true], [false], [true]]);
});

it('renders rows when they are near, and keeps only those when the audience changes', () => {
  // While a priority image is pending, only the initial rows are drawn; calling `end` lets the
  // others follow.
  const end = priorityImages.add();
  let offset = 0;
  const restore = {
    ...createScrollRestore({ pageKey: 'today', active: true, topInset: 0 }),
    // Fixed heights make row n start at n * 100, so at offset 1000 the screen of 200 spans rows 10
    // and 11.
    heightOf: () => 100,
    view: () => ({ offset, height: 200, start: 0 }),
  };
  const { result, rerender } = renderHook(
    (audience: string) =>
      useRenderedRows({ restore, count: 20, endlessIndex: 15, audience, isShown: true, initialRows: 2 }),
    { initialProps: 'a guest' },
  );
  const drawn = () => [...result.current.renderedRows].toSorted((a, b) => a - b);
  expect(drawn()).toEqual([0, 1]);
  act(end);
  expect(drawn()).toEqual([0, 1, 2, 3]);
  offset = 1000;
  act(() => result.current.renderMoreRows());
  expect(drawn()).toEqual([0, 1, 2, 3, 9, 10, 11, 12, 13]);
  // Rows 1 to 3 are dropped as out of view, while row 0 stays.
  rerender('a member');
  expect(drawn()).toEqual([0, 9, 10, 11, 12, 13]);
});
