import { useLayoutEffect, useState, type ComponentRef, type RefObject } from 'react';
import type { ScrollView } from 'react-native';
import { createScrollRestore, type Page } from './createScrollRestore';

/**
 * How many rows a page renders at once, unless it has to restore a position further down. The other visible rows follow
 * in the next frames, so that the first ones show sooner.
 */
const HOME_INITIAL_ROWS = 2;
const MAX_ROWS = 40;

interface Props extends Page {
  listRef: RefObject<ComponentRef<typeof ScrollView> | null>;
}

/** Saves and restores the scroll position of a page's list. */
export function useHomeScrollRestore({ pageKey, active, topInset, listRef }: Props) {
  const [scrollRestore] = useState(() => createScrollRestore({ pageKey, active, topInset }));
  useLayoutEffect(
    () => scrollRestore.mount((y) => listRef.current?.scrollTo({ y, animated: false })),
    [scrollRestore, listRef],
  );
  useLayoutEffect(
    () => scrollRestore.update({ pageKey, active, topInset }),
    [scrollRestore, pageKey, active, topInset],
  );

  const anchor = scrollRestore.pending?.anchor;
  const initialNumToRender = anchor
    ? Math.min(MAX_ROWS, Math.max(HOME_INITIAL_ROWS, anchor.index + 3))
    : HOME_INITIAL_ROWS;
  return { restore: scrollRestore, initialNumToRender };
}
