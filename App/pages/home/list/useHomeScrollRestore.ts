import { useLayoutEffect, useState, type ComponentRef, type RefObject } from 'react';
import type { ScrollView } from 'react-native';
import { createScrollRestore, type Page } from './createScrollRestore';

/**
 * How many rows a page renders at once, unless it has to restore a position further down. The other visible rows follow
 * in the next frames, so that the first ones show sooner.
 */
const HOME_INITIAL_ROWS = 2;
const MOST_ROWS = 40;

interface Props extends Page {
  listRef: RefObject<ComponentRef<typeof ScrollView> | null>;
}

/** Saves and restores the scroll position of a page's list. */
export function useHomeScrollRestore({ pageKey, active, topInset, listRef }: Props) {
  const [restore] = useState(() => createScrollRestore({ pageKey, active, topInset }));
  useLayoutEffect(() => restore.mount((y) => listRef.current?.scrollTo({ y, animated: false })), [restore, listRef]);
  useLayoutEffect(() => restore.update({ pageKey, active, topInset }), [restore, pageKey, active, topInset]);

  const anchor = restore.pending?.anchor;
  const initialNumToRender = anchor
    ? Math.min(MOST_ROWS, Math.max(HOME_INITIAL_ROWS, anchor.index + 3))
    : HOME_INITIAL_ROWS;
  return { restore, initialNumToRender };
}
