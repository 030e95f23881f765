import { startTransition, useCallback, useEffect, useState } from 'react';
import { priorityImages } from '@/components/kit/image';
import type { ScrollRestore } from './createScrollRestore';

/** How many screens away rows are rendered, so that they are ready when they come into view. */
const SCREENS_AHEAD = 1;
const SCREENS_BEHIND = 0.5;

/** The rows in view, and those up to this many screens above and below them. */
export function rowsInView({ heightOf, view }: ScrollRestore, count: number, above = 0, below = 0) {
  const { offset, height: screen, start } = view();
  const from = offset - above * screen;
  const to = offset + (1 + below) * screen;
  const rows: { row: number; top: number; height: number }[] = [];
  let top = start;
  for (let row = 0; row < count && top < to; row++) {
    const height = heightOf(row);
    if (top + height > from) rows.push({ row, top, height });
    top += height;
  }
  return rows;
}

export function topOf({ heightOf, view }: ScrollRestore, row: number) {
  let top = view().start;
  for (let above = 0; above < row; above++) top += heightOf(above);
  return top;
}

interface Page {
  restore: ScrollRestore;
  count: number;
  endlessIndex: number;
  audience?: string;
  isShown: boolean;
  initialRows: number;
}
const range = (count: number) => Array.from({ length: count }, (_, row) => row);

/**
 * The rows that are rendered. They are added one at a time when they come near, so that no frame has much to do, and
 * stay until another tab is selected. A hidden page keeps only its first module and the endless list, which would
 * otherwise have to load all its pages again. When the delivery place, the shopper or the prices change, rows out of
 * view are removed until they are near again, or all of them would reload at once.
 */
export function useRenderedRows({ restore, count, endlessIndex, audience, isShown, initialRows }: Page) {
  const [state, setState] = useState(() => ({
    isShown,
    audience,
    renderedRows: new Set(range(isShown ? initialRows : 1)),
  }));
  if (state.isShown !== isShown) {
    const inView = isShown ? rowsInView(restore, count).map(({ row }) => row) : [];
    const endlessRows = state.renderedRows.has(endlessIndex) && state.audience === audience ? [endlessIndex] : [];
    setState({ isShown, audience, renderedRows: new Set([0, ...endlessRows, ...inView]) });
  } else if (state.audience !== audience) {
    const nearRows = new Set(
      isShown ? rowsInView(restore, count, SCREENS_BEHIND, SCREENS_AHEAD).map(({ row }) => row) : [],
    );
    const keptRows = [...state.renderedRows].filter((row) => row === 0 || nearRows.has(row));
    setState({
      ...state,
      audience,
      renderedRows: state.audience === undefined ? state.renderedRows : new Set(keptRows),
    });
  }

  const renderMoreRows = useCallback(() => {
    startTransition(() =>
      setState((previous) => {
        if (!previous.isShown) return previous;
        // On a slow connection, the rows below would delay the image that the shopper is waiting for.
        const isWaiting = priorityImages.areComing() && restore.view().offset === 0;
        const nearRows = [
          ...rowsInView(restore, count, 0, isWaiting ? 0 : SCREENS_AHEAD),
          ...rowsInView(restore, count, SCREENS_BEHIND),
        ];
        const next = nearRows.find(({ row }) => !previous.renderedRows.has(row));
        return next ? { ...previous, renderedRows: new Set([...previous.renderedRows, next.row]) } : previous;
      }),
    );
  }, [restore, count]);
  // Rendering one row can bring the next one near, so look again after each.
  useEffect(renderMoreRows, [renderMoreRows, state]);
  useEffect(() => priorityImages.subscribe(renderMoreRows), [renderMoreRows]);

  return { renderedRows: state.renderedRows, renderMoreRows };
}
