/*
 * Scrolls a list so that the selected card, or else the former top row, is in view after the
 * selection, the data or the column count changes. The hook feeds one long-lived anchor object
 * with the selection store, the grid and the visible rows. Changes of selection or grid start a
 * shared timer, and `settle` then picks the target. The anchor's state lives outside React, so
 * updating it renders nothing.
 */
import type { FlashListRef, ViewToken } from '@shopify/flash-list';
import { useEffect, useMemo, useState, type RefObject } from 'react';
import {
  findSelectedItemIndex,
  getSelectedRowIndex,
  getTopVisibleItemIndex,
  isListDataReplaced,
} from '@/utils/listing/cells';
import { usePlpPaneSelectionStore, type SelectedItemStore } from './pane';

/**
 * Each new request restarts this wait, so a burst of changes ends in one decision.
 */
export const SELECTED_CARD_ANCHOR_DELAY_MS = 150;
const SELECTED_CARD_VIEW_POSITION = 0.5;
const KEPT_ROW_VIEW_POSITION = 0;

interface Grid {
  itemCodes: readonly string[];
  numColumns: number;
  leadingRows: number;
}
interface Place {
  list: RefObject<Pick<FlashListRef<never>, 'scrollToIndex'> | null>;
  selection: SelectedItemStore;
}

/**
 * Keeps the selected card visible while its product is shown beside the list. Without a selection, it keeps the top row
 * when the number of columns changes.
 */
function createAnchor() {
  let pane: Place | undefined;
  let grid: Grid = { itemCodes: [], numColumns: 0, leadingRows: 0 };
  let visibleRows: ReadonlySet<number> = new Set();
  // An item index and not a row, because a row holds other items once the column count changes.
  let topItem: number | undefined;
  /** The number of columns has changed, and the shopper has not scrolled since then. */
  let isKeeping = false;
  /** An automatic scroll is in progress. */
  let isSettling = false;
  // Stays set until `settle` runs, so an unforced request within the delay cannot weaken a forced
  // one.
  let isForced = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const rowOf = (item = -1) => getSelectedRowIndex(item, grid.numColumns, grid.leadingRows);
  const goTo = (index: number, isKept: boolean) =>
    void pane?.list.current
      ?.scrollToIndex({
        index,
        animated: !isKept,
        viewPosition: isKept ? KEPT_ROW_VIEW_POSITION : SELECTED_CARD_VIEW_POSITION,
      })
      .catch(() => undefined);

  function schedule(force: boolean, step = settle) {
    isForced ||= force;
    clearTimeout(timer);
    timer = setTimeout(step, SELECTED_CARD_ANCHOR_DELAY_MS);
  }

  // A selected card takes precedence over the kept row. Unforced, with rows 3 to 5 visible, a
  // selection in row 4 stays put and one in row 7 is scrolled to the middle. A forced run scrolls
  // in both cases, because the visible rows may date from the old grid.
  function settle() {
    const force = isForced;
    isForced = false;
    isSettling = false;
    const row = rowOf(findSelectedItemIndex(grid.itemCodes, pane?.selection.get()));
    if (row >= 0) {
      if (force || !visibleRows.has(row)) goTo(row, false);
      return;
    }
    if (!force || !isKeeping || topItem === undefined) return;
    // Rows that have not been rendered yet have only an estimated height, so the first scroll may miss.
    const topRow = rowOf(topItem);
    goTo(topRow, true);
    isSettling = true;
    schedule(false, () => {
      isSettling = false;
      goTo(topRow, true);
    });
  }

  return {
    /** Returns a function to unsubscribe. */
    subscribe(next: Place) {
      pane = next;
      return next.selection.subscribe(() => schedule(false));
    },
    updateGrid(next: Grid) {
      const previousGrid = grid;
      grid = next;
      // The initial grid has 0 columns, so the first real one counts as no change to keep a row
      // for, but still schedules a forced run.
      if (previousGrid.numColumns && previousGrid.numColumns !== next.numColumns) {
        isKeeping = true;
        isSettling = true;
      }
      // Replaced data wins over a column change, since the old `topItem` would point at an
      // unrelated item.
      if (isListDataReplaced(previousGrid.itemCodes, next.itemCodes)) {
        isKeeping = false;
        topItem = undefined;
        schedule(true);
      } else if (previousGrid.numColumns !== next.numColumns) schedule(true);
    },
    show(rows: ReadonlySet<number>) {
      visibleRows = rows;
      // Rows reported during an automatic scroll, or none at all, must not overwrite the item
      // being kept.
      if (isSettling || (isKeeping && rows.size === 0)) return;
      const item = getTopVisibleItemIndex(rows, grid.numColumns, grid.leadingRows);
      // The kept row is still on top, so its original item stays. If item 4 led a row of two
      // columns, its row of three starts with item 3; storing 3 would lead back to the wrong row
      // in two columns.
      if (isKeeping && rowOf(item) === rowOf(topItem)) return;
      isKeeping = false;
      topItem = item;
    },
    onUserScrollBegin: () => {
      isKeeping = false;
    },
    cancel: () => clearTimeout(timer),
  };
}

interface Options extends Grid {
  listRef: Place['list'];
}

export function usePlpSelectedCardAnchor({ listRef, itemCodes, numColumns, leadingRows }: Options) {
  const store = usePlpPaneSelectionStore();
  const [anchor] = useState(createAnchor);

  useEffect(
    () => (store ? anchor.subscribe({ list: listRef, selection: store }) : undefined),
    [anchor, listRef, store],
  );
  useEffect(() => {
    if (store) anchor.updateGrid({ itemCodes, numColumns, leadingRows });
  }, [anchor, store, itemCodes, numColumns, leadingRows]);
  useEffect(() => anchor.cancel, [anchor]);

  const listProps = useMemo(
    () =>
      store && {
        viewabilityConfig: { itemVisiblePercentThreshold: 50 },
        // A token without an index flattens to nothing, while index 0 is kept.
        onViewableItemsChanged: ({ viewableItems }: { viewableItems: ViewToken<unknown>[] }) =>
          anchor.show(new Set(viewableItems.flatMap(({ index }) => index ?? []))),
      },
    [anchor, store],
  );
  return { listProps, onUserScrollBegin: anchor.onUserScrollBegin };
}
