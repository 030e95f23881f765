import { createContext, useContext } from 'react';
import { useWindowDimensions } from 'react-native';

/** From this width on a window has room for two panes: unfolded phones and tablets. */
export const FOLD_DUAL_PANE_MIN_WIDTH = 600;
/** Each layout with the width that it starts at, the narrowest first. */
export const DUAL_PANE_BREAKPOINTS = { singlePane: 0, dualPane: FOLD_DUAL_PANE_MIN_WIDTH } as const;

/** The name of the widest layout that the width has room for. */
export const layoutOf = <Name extends string>(width: number, breakpoints: Readonly<Record<Name, number>>) =>
  (Object.keys(breakpoints) as Name[]).filter((name) => width >= breakpoints[name]).at(-1);

export const isDualPaneLayout = (width: number) => layoutOf(width, DUAL_PANE_BREAKPOINTS) === 'dualPane';

/**
 * A window as low as this is a phone on its side, or an open foldable: there, content sits side by side instead of
 * below.
 */
export const LOW_WINDOW = 560;

/** Wider than this, banners and texts are hard to take in. */
const MAX_CONTENT_WIDTH = 840;
export const maxContentWidth = (width: number) => Math.min(width, MAX_CONTENT_WIDTH);

/** How wide a page of one column grows, and with it the sheets and buttons at its foot. */
export const COLUMN_WIDTH = 728;
/** The style of such a column: in the middle, and as wide as it may be. */
export const centeredColumn = { width: '100%', maxWidth: COLUMN_WIDTH, alignSelf: 'center' } as const;

/** A view that splits the window tells what it places in a pane how wide that pane is. */
export const PaneWidth = createContext<number | undefined>(undefined);

export function usePane() {
  const pane = useContext(PaneWidth);
  const { width } = useWindowDimensions();
  return { width: pane ?? width, isPane: pane !== undefined };
}

/** How wide the pane is in which the caller is drawn: the window, unless that is split. */
export const usePaneWidth = () => usePane().width;

/** What a page of one column leaves free at each side. Lists take it as padding, so that a wheel turns them there too. */
export const useColumnSide = () => Math.max(0, (usePaneWidth() - COLUMN_WIDTH) / 2);
