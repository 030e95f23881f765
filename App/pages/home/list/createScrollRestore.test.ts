/*
 * Exercises `createScrollRestore` without rendering, by feeding it the layout, drag and visibility
 * events that a list would report and checking what it passes to a mocked `scrollTo`. Fake timers
 * drive the restoring, which is batched in a timer and may wait for rows to be measured. Saved
 * positions live in a module outside the object under test, so one `open` can pick up what an
 * earlier one saved, and they are cleared after each test.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import {
  armHomeScrollRestore,
  resetHomeScrollMemory,
  saveHomeTabIndex,
  takePendingHomeTabIndex,
} from '@/utils/home/HomeScrollMemory';
import { createScrollRestore } from './createScrollRestore';

const TOP = 114;
const HEADER = 173;
const SCREEN = 700;
/**
 * With 3000 of content and a 700 screen, offsets up to 2300 are reachable, so no position used
 * below gets clamped.
 */
const at = (y: number, height = 3000) => ({
  contentOffset: { y },
  contentSize: { height },
  layoutMeasurement: { height: SCREEN },
});

function open(pageKey = 'today', active = true) {
  const scrollTo = vi.fn();
  const page = { pageKey, active, topInset: TOP };
  const restore = createScrollRestore(page);
  restore.mount(scrollTo);
  const draw = (heights: readonly number[], width = 390) => {
    restore.onHeaderLayout({ width, height: HEADER });
    restore.onListLayout({ width, height: SCREEN });
    heights.forEach((height, row) => restore.onItemLayout(row, { width, height }));
    restore.onContentSizeChange(3000);
  };
  // Ending the momentum matters: it clears the user flag, so a later `onScroll` is only measured,
  // not saved as the shopper's.
  const drag = (y: number) => {
    restore.onScrollBeginDrag();
    restore.onScroll(at(y));
    restore.onMomentumScrollEnd(at(y));
  };
  return { restore, scrollTo, draw, drag, show: (isShown: boolean) => restore.update({ ...page, active: isShown }) };
}
/**
 * Even `pass(0)` is needed, because restoring is scheduled with a zero delay rather than run at
 * once.
 */
const pass = (time: number) => vi.advanceTimersByTime(time);

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  resetHomeScrollMemory();
  vi.useRealTimers();
});

const rows = [400, 400, 400, 400];

it('restores the scroll position when the tab is selected again', () => {
  const { scrollTo, draw, drag, show } = open();
  draw(rows);
  drag(640);
  show(false);
  pass(60_000);
  expect(scrollTo).not.toHaveBeenCalled();
  show(true);
  pass(0);
  expect(scrollTo.mock.calls).toEqual([[640]]);
});

it('restores the same offset even if a row has grown since the last touch', () => {
  const { restore, scrollTo, draw, drag, show } = open();
  draw(rows);
  drag(640);
  // The line below the header is at 640 + 114 - 173 = 581, which is 181 into row 1. Growth of that
  // row shifts nothing above the line, so the position is saved again with the same offset.
  restore.onItemLayout(1, { width: 390, height: 700 });
  show(false);
  show(true);
  pass(0);
  expect(scrollTo.mock.calls).toEqual([[640]]);
});

it('restores what was in view even if a row above it has grown since the last touch', () => {
  const { restore, scrollTo, draw, drag, show } = open();
  draw(rows);
  drag(640);
  restore.onItemLayout(0, { width: 390, height: 700 });
  // Row 0 grew by 300, and the list moved from 640 to 940 to keep the view still. No drag began,
  // so this is only measured; hiding the page then saves it.
  restore.onScroll(at(940));
  show(false);
  show(true);
  pass(0);
  expect(scrollTo.mock.calls).toEqual([[940]]);
});

it('keeps the same content below the header when the window width changes', () => {
  const { scrollTo, draw, drag } = open();
  draw(rows);
  // Puts the line below the header 600 into the rows, halfway down row 1. When all rows double to
  // 800, halfway is 800 + 400.
  drag(HEADER + 600 - TOP);
  draw([800, 800, 800, 800], 844);
  pass(0);
  expect(scrollTo.mock.calls).toEqual([[HEADER + 800 + 400 - TOP]]);
});

it('does not mistake its own scrolling for the shopper’s', () => {
  const { restore, scrollTo, draw, show } = open();
  draw(rows);
  // Without a drag the offset is tracked but no snapshot is saved, so showing the page again
  // scrolls to 0.
  restore.onScroll(at(500));
  expect(restore.view().offset).toBe(500);
  show(false);
  show(true);
  pass(0);
  expect(scrollTo).not.toHaveBeenCalledWith(500);
});

it('starts at the top if it was reset while hidden', () => {
  const { restore, scrollTo, draw, drag, show } = open();
  draw(rows);
  drag(640);
  show(false);
  restore.reset();
  show(true);
  pass(0);
  expect(scrollTo.mock.calls).toEqual([[0]]);
});

it('stops restoring as soon as the shopper scrolls', () => {
  const { restore, scrollTo, draw, drag, show } = open();
  draw(rows);
  drag(640);
  show(false);
  show(true);
  restore.onScrollBeginDrag();
  draw([500, 500, 500, 500]);
  pass(5000);
  expect(scrollTo).not.toHaveBeenCalled();
});

it('restores the tab and its scroll position if the tabs are rebuilt within ten seconds', () => {
  const before = open();
  before.draw(rows);
  before.drag(640);
  open('fresh').drag(0);
  saveHomeTabIndex(2);

  armHomeScrollRestore();
  pass(9000);
  expect([takePendingHomeTabIndex(), takePendingHomeTabIndex()]).toEqual([2, null]);
  const anew = open();
  // The page left at offset 0 has nothing pending.
  expect([anew.restore.pending?.offset, open('fresh').restore.pending]).toEqual([640, null]);
  anew.draw(rows);
  pass(0);
  expect(anew.scrollTo.mock.calls).toEqual([[640]]);

  armHomeScrollRestore();
  pass(11_000);
  expect([takePendingHomeTabIndex(), open().restore.pending]).toEqual([null, null]);
});

it('waits up to a second for the rows above, then estimates the position', () => {
  const before = open();
  before.draw(rows);
  // 1150 + 114 - 173 = 1091 falls in row 2, but only row 0 is measured later, so the exact
  // position stays unknown.
  before.drag(1150);
  armHomeScrollRestore();
  const anew = open();
  anew.draw([400]);
  pass(999);
  expect(anew.scrollTo).not.toHaveBeenCalled();
  pass(1);
  expect(anew.scrollTo.mock.calls).toEqual([[1150]]);
});
