/*
 * Calculates the sizes behind the product grids, the list and detail panes, the headers of
 * foldable phones and the home page's hero banner. The functions keep no state: callers pass in
 * widths, insets and the earlier split state, and get numbers or flags back. The hero's parts
 * build on each other, as the layout from `getHeroBannerLayout` goes into the functions for the
 * trailing banner and for scrolling.
 */
import { contentWidthBetweenInsets, type Insets } from './HorizontalInsets';
import { getDuoHingeX, resolveSplitLayout } from './splitLayout';
import { DUAL_PANE_BREAKPOINTS, FOLD_DUAL_PANE_MIN_WIDTH } from './windowLayout';

export { DUAL_PANE_BREAKPOINTS, FOLD_DUAL_PANE_MIN_WIDTH, isDualPaneLayout } from './windowLayout';

/**
 * The least number of columns, and the answer for an invalid width.
 */
export const PLP_NUM_COLUMNS = 2;
export const PLP_MAX_COLUMNS = 4;
export const PLP_CARD_GAP = 10;
/**
 * Decides only how many columns fit. Since two is the minimum, cards in a narrow window can be
 * smaller: 180 points at a width of 390.
 */
export const PLP_MIN_CARD_WIDTH = 190;
export const PLP_SPLIT_OPEN_MARGIN = 24;
export const PLP_SPLIT_DIVIDER_WIDTH = 0;
export const PLP_RESPONSIVE_BREAKPOINTS = DUAL_PANE_BREAKPOINTS;
export const DUO_HEADER_MIN_TOP = 12;
/**
 * With the height below, this sets both the largest size of a peeking card and its proportions.
 */
export const HERO_BANNER_DUO_CARD_WIDTH = 512;
export const HERO_BANNER_DUO_CARD_HEIGHT = 275;
export const HERO_BANNER_DUO_GAP = 8;
const HERO_CARD_SHARE = 0.92;
const HERO_CARD_ASPECT = 0.55;
/**
 * The margin on each side of a card that takes 0.92 of the page: (1 - 0.92) / 2.
 */
const HERO_CARD_MARGIN = 0.04;
const TRAILING_SHARE = 0.32;

const isPositive = (width: number) => Number.isFinite(width) && width > 0;

// Product grids

export function getPlpNumColumns(width: number) {
  if (!isPositive(width)) return PLP_NUM_COLUMNS;
  // A row of n cards has n + 1 gaps, so one gap is taken off first and each card then counts with
  // one gap.
  const fitting = Math.floor((width - PLP_CARD_GAP) / (PLP_MIN_CARD_WIDTH + PLP_CARD_GAP));
  return Math.min(PLP_MAX_COLUMNS, Math.max(PLP_NUM_COLUMNS, fitting));
}

/**
 * Rounded down, so that the cards and gaps never add up to more than the row.
 */
export const getPlpCardWidth = (width: number, columns: number) =>
  Math.floor((width - PLP_CARD_GAP * (columns + 1)) / columns);

export const isPlpWideGrid = (width: number) => getPlpNumColumns(width) > PLP_NUM_COLUMNS;

/**
 * The window stands in until there is a measured width, which already excludes whatever lies
 * outside the measured view.
 */
export const getPlpContentWidth = (measured: number, windowWidth: number, insets?: Insets) =>
  Math.round(isPositive(measured) ? measured : contentWidthBetweenInsets(windowWidth, insets));

export const paneOrContentListWidth = (width: number, isPane: boolean, insets?: Insets) =>
  Math.floor(isPane ? width : contentWidthBetweenInsets(width, insets));

// List and detail side by side

export function getPlpPdpPaneRatio({ plpWidth, pdpWidth }: { plpWidth: number; pdpWidth: number }) {
  const [list, detail] = [plpWidth, pdpWidth].map((width) => (isPositive(width) ? width : 0)) as [number, number];
  // Without any width, the even half avoids dividing by zero.
  return list + detail > 0 ? detail / (list + detail) : 0.5;
}

/** Opens at a larger width than it closes at, so that the view does not flicker at the threshold. */
export function resolvePlpSplitWide(
  wasWide: boolean,
  contentWidth: number,
  openMargin = PLP_SPLIT_OPEN_MARGIN,
  minWidth = FOLD_DUAL_PANE_MIN_WIDTH,
) {
  // The remote setting for the minimum width may be missing, which reads as 0.
  const least = minWidth || FOLD_DUAL_PANE_MIN_WIDTH;
  // The minimum itself keeps an open split open. A negative margin counts as 0, so opening never
  // takes less than staying open.
  return isPositive(contentWidth) && contentWidth >= (wasWide ? least : least + Math.max(0, openMargin));
}

interface SplitRequest {
  enabled: boolean;
  duoLayout: boolean;
  splitEnabled: boolean;
  wide: boolean;
  largeMin: number;
  hostWidth: number;
  hostHeight: number;
  /**
   * The host's left edge in the window, needed to turn the hinge's position in the window into one
   * inside the host.
   */
  hostX: number;
  windowWidth: number;
  windowHeight: number;
}

/**
 * All four flags must be set for a split. Only an iPhone gets a hinge position; the defaults stand
 * for an Android phone.
 */
export const resolvePlpSplit = (
  { enabled, duoLayout, splitEnabled, wide, largeMin, hostWidth, hostHeight, hostX, windowWidth }: SplitRequest,
  platform = 'android',
  isTablet = false,
) =>
  resolveSplitLayout({
    enabled: enabled && duoLayout && splitEnabled && wide,
    os: platform,
    largeMin,
    hostWidth,
    hostHeight,
    hingeX: getDuoHingeX({ isIphoneDuo: platform === 'ios' && !isTablet, width: windowWidth }, hostX),
    dividerWidth: PLP_SPLIT_DIVIDER_WIDTH,
  });

// Headers and postures of foldable phones

export const hasSideInsets = (insets?: Insets) => (insets?.left ?? 0) > 0 || (insets?.right ?? 0) > 0;

/**
 * Tops the inset up to the minimum: a top inset of 5 gives a gap of 7, and one of 12 or more gives
 * none.
 */
export const getDuoHeaderTopGap = (enabled: boolean, insets?: Insets) =>
  enabled && hasSideInsets(insets) ? Math.max(0, DUO_HEADER_MIN_TOP - (insets?.top ?? 0)) : 0;

/**
 * Tells postures apart by two signs: whether the window is wide enough for two panes, and whether
 * there are insets at the sides, as in landscape. At most one of the three checks below is true
 * for the same arguments, and none is on a tablet or outside iOS.
 */
const createPostureCheck =
  (matches: (isDualPane: boolean, isSideways: boolean) => boolean) =>
  (enabled: boolean, isDualPane: boolean, insets?: Insets, platform = 'android', isTablet = false) =>
    enabled && platform === 'ios' && !isTablet && matches(isDualPane, hasSideInsets(insets));

export const isDuoFolded = createPostureCheck((isDualPane, isSideways) => !isDualPane && isSideways);
export const isDuoInnerLandscape = createPostureCheck((isDualPane, isSideways) => isDualPane && isSideways);
export const isDuoInnerPortrait = createPostureCheck((isDualPane, isSideways) => isDualPane && !isSideways);

// The home page's hero banner

/** One card per page, or with `peek`, a centred card with the edges of its neighbours visible. */
export function getHeroBannerLayout(viewportWidth: number, contentWidth: number, peek: boolean) {
  if (!peek) {
    const cardWidth = HERO_CARD_SHARE * viewportWidth;
    const cardHeight = HERO_CARD_ASPECT * cardWidth;
    return { viewportWidth, pageWidth: viewportWidth, cardWidth, cardHeight, sideInset: 0, cardInset: 0, peek };
  }
  // The four gaps leave at least 16 points on each side of the card: one gap, and 8 points of the
  // neighbour.
  const cardWidth = Math.min(HERO_BANNER_DUO_CARD_WIDTH, contentWidth - 4 * HERO_BANNER_DUO_GAP);
  // A page is a card and one gap, so `sideInset` below is half a gap smaller than `cardInset`. At
  // 800 points that is 140 and 144.
  const pageWidth = cardWidth + HERO_BANNER_DUO_GAP;
  return {
    viewportWidth: contentWidth,
    pageWidth,
    cardWidth,
    cardHeight: (cardWidth * HERO_BANNER_DUO_CARD_HEIGHT) / HERO_BANNER_DUO_CARD_WIDTH,
    sideInset: (contentWidth - pageWidth) / 2,
    cardInset: (contentWidth - cardWidth) / 2,
    peek,
  };
}
export type HeroBannerLayout = ReturnType<typeof getHeroBannerLayout>;

/** How far the last card shifts left for the "all deals" banner, and the banner's distance from the right edge. */
export function getHeroBannerTrailingLayout({
  pageWidth,
  peek,
  cardInset,
}: Pick<HeroBannerLayout, 'pageWidth' | 'peek' | 'cardInset'>) {
  const gap = HERO_BANNER_DUO_GAP;
  const width = TRAILING_SHARE * pageWidth;
  if (!peek) return { shift: width + gap, right: HERO_CARD_MARGIN * pageWidth };
  // True if the space beside the centred card is too small, or just enough, for the banner and one
  // gap.
  const fits = cardInset <= width + gap;
  // If so, the card moves until the banner has a gap on both sides. Otherwise the second term is
  // negative and the shift is one gap, with the unused space going to `right`.
  const shift = Math.max(gap, width + (fits ? 2 * gap : gap) - cardInset);
  return { shift, right: fits ? gap : cardInset + shift - width - gap };
}

/**
 * Peeking pages are narrower than the viewport, so plain paging would stop between cards. Snapping
 * by `pageWidth`, with the side padding, centres each one.
 */
export const getHeroBannerScrollProps = ({ peek, pageWidth, sideInset }: HeroBannerLayout) =>
  peek
    ? {
        pagingEnabled: false,
        snapToInterval: pageWidth,
        decelerationRate: 'fast' as const,
        contentContainerStyle: { paddingHorizontal: sideInset },
      }
    : { pagingEnabled: true };
