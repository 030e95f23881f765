import { createContext, useContext } from 'react';
import { Dimensions, useWindowDimensions } from 'react-native';

/** The minimum width for two panes: unfolded phones and tablets. */
export const FOLD_DUAL_PANE_MIN_WIDTH = 600;
/** The minimum width of each layout, narrowest first. */
export const DUAL_PANE_BREAKPOINTS = { singlePane: 0, dualPane: FOLD_DUAL_PANE_MIN_WIDTH } as const;

/** The name of the widest layout that fits the width. */
export const layoutOf = <Name extends string>(width: number, breakpoints: Readonly<Record<Name, number>>) =>
  (Object.keys(breakpoints) as Name[]).filter((name) => width >= breakpoints[name]).at(-1);

export const isDualPaneLayout = (width: number) => layoutOf(width, DUAL_PANE_BREAKPOINTS) === 'dualPane';

/**
 * Windows shorter than this are phones in landscape or unfolded phones. They show content side by side instead of
 * stacked.
 */
export const SHORT_WINDOW_HEIGHT = 560;

const areaOf = ({ width, height }: { width: number; height: number }) => width * height;
const areaAtStart = areaOf(Dimensions.get('window'));
/** Whether a foldable phone has been unfolded since the app was started on its small screen. */
export const useIsUnfolded = () => areaOf(useWindowDimensions()) > 1.2 * areaAtStart;

/** Banners and texts that are wider than this are hard to read. */
const MAX_CONTENT_WIDTH = 840;
export const maxContentWidth = (width: number) => Math.min(width, MAX_CONTENT_WIDTH);

/** Maximum width of a single-column page, and of the sheets and buttons at its bottom. */
export const COLUMN_WIDTH = 728;
/** Centres a single column, up to its maximum width. */
export const centeredColumn = { width: '100%', maxWidth: COLUMN_WIDTH, alignSelf: 'center' } as const;

/**
 * Maximum width of a product's page and of product lists. A wider page is harder to read, and a wider list would only
 * stretch the cards of its four columns.
 */
export const PAGE_WIDTH = 1080;
/** Centres such a page or list, up to its maximum width. */
export const centeredPage = { ...centeredColumn, maxWidth: PAGE_WIDTH } as const;

/** The width of the screens, without the window's side insets, or of a pane in a view that splits the window. */
export const PaneWidthContext = createContext<number | undefined>(undefined);

export function usePane() {
  const pane = useContext(PaneWidthContext);
  const { width } = useWindowDimensions();
  return { width: pane ?? width, isPane: pane !== undefined };
}

/** The width of the surrounding screen or pane. Outside the screens, that of the window. */
export const usePaneWidth = () => usePane().width;

/**
 * The margin at each side of a single-column page. Lists use it as padding, so that the mouse wheel scrolls them there
 * too.
 */
export const useColumnMargin = () => Math.max(0, (usePaneWidth() - COLUMN_WIDTH) / 2);
