/*
 * Pins the layout arithmetic with plain numbers, without rendering anything: grid columns, the
 * split into list and detail, the postures of a foldable phone and the hero banner. Many cases sit
 * right at a threshold, so a changed constant or rounding shows up here.
 */
import { expect, it } from 'vitest';
import { contentWidthBetweenInsets } from './HorizontalInsets';
import * as Layout from './ResponsiveLayout';

/**
 * Together these take 88 points off a window's width.
 */
const sides = { top: 0, left: 44, right: 44 };

// A column needs 190 points plus a gap of 10, and one more gap closes the row: (609 - 10) / 200 is
// just under 3, while 610 gives exactly 3. At 2000 nine would fit, but four is the limit. Invalid
// widths get two.
it.each([
  [NaN, 2],
  [-5, 2],
  [390, 2],
  [609, 2],
  [610, 3],
  [810, 4],
  [2000, 4],
])('with a width of %d, a grid has %d columns', (width, columns) => {
  expect(Layout.getPlpNumColumns(width)).toBe(columns);
});

// Three columns have four gaps: (620 - 40) / 3 = 193.3, cut to 193.
it('rounds the width of cards down to whole points', () => {
  expect([Layout.getPlpCardWidth(390, 2), Layout.getPlpCardWidth(620, 3)]).toEqual([180, 193]);
});

it('subtracts the insets from the window width only, not from a measured width or a pane', () => {
  expect(contentWidthBetweenInsets(300, { left: 200, right: 200 })).toBe(0);
  expect([Layout.getPlpContentWidth(500.4, 800, sides), Layout.getPlpContentWidth(0, 800, sides)]).toEqual([500, 712]);
  expect([
    Layout.paneOrContentListWidth(400.9, true, sides),
    Layout.paneOrContentListWidth(400.9, false, sides),
  ]).toEqual([400, 312]);
});

// 610 is enough to stay open but not to open, which takes 600 + 24.
it('opens the detail pane at a larger width than it closes at', () => {
  const isWide = (wasWide: boolean, width: number) => Layout.resolvePlpSplitWide(wasWide, width, 24, 600);
  expect([610, 624].map((width) => isWide(false, width))).toEqual([false, true]);
  expect([599, 600, 0, NaN].map((width) => isWide(true, width))).toEqual([false, true, false, false]);
  // A minimum of 0 must fall back to the default, or 390 points would be enough to open.
  expect(Layout.resolvePlpSplitWide(false, 390, 24, 0)).toBe(false);
});

// With `hostX` at 50, the hinge at 500 and half of 900 both give 450. The iOS case moves the host
// to 100 to tell them apart: 500 - 100 = 400.
it('splits the content at the hinge, or in half, and only if all conditions are met', () => {
  const request = {
    enabled: true,
    duoLayout: true,
    splitEnabled: true,
    wide: true,
    largeMin: 600,
    hostWidth: 900,
    hostHeight: 700,
    hostX: 50,
    windowWidth: 1000,
    windowHeight: 700,
  };
  expect(Layout.resolvePlpSplit(request)).toEqual({ active: true, leftWidth: 450, rightWidth: 450 });
  expect(Layout.resolvePlpSplit({ ...request, hostX: 100 }, 'ios')).toMatchObject({ leftWidth: 400, rightWidth: 500 });
  for (const missing of ['enabled', 'duoLayout', 'splitEnabled', 'wide'])
    expect(Layout.resolvePlpSplit({ ...request, [missing]: false }).active).toBe(false);
  expect(Layout.resolvePlpSplit({ ...request, hostHeight: 390 }).active).toBe(false);
});

// Widths that aren't positive count as 0, and two of them give an even half.
it("returns the detail pane's share of the width", () => {
  const ratio = (plpWidth: number, pdpWidth: number) => Layout.getPlpPdpPaneRatio({ plpWidth, pdpWidth });
  expect([ratio(600, 400), ratio(0, 0), ratio(-1, 300)]).toEqual([0.4, 0.5, 1]);
});

it('adds a gap above the header only where there are side insets', () => {
  const gap = (insets: object) => Layout.getDuoHeaderTopGap(true, insets);
  expect([gap(sides), gap({ ...sides, top: 20 }), gap({ top: 0 })]).toEqual([12, 0, 0]);
});

// The last call leaves out the platform, which then defaults to Android.
it('detects the postures of a foldable phone, but none on Android', () => {
  const postures = (isDualPane: boolean, insets: object, platform?: string) =>
    [Layout.isDuoFolded, Layout.isDuoInnerLandscape, Layout.isDuoInnerPortrait].map((is) =>
      is(true, isDualPane, insets, platform),
    );
  expect(postures(false, sides, 'ios')).toEqual([true, false, false]);
  expect(postures(true, sides, 'ios')).toEqual([false, true, false]);
  expect(postures(true, {}, 'ios')).toEqual([false, false, true]);
  expect(postures(true, sides)).toEqual([false, false, false]);
});

// With `peek`, 500 points leave 500 - 4 * 8 = 468 for the card, less than the full 512, and the
// height shrinks in proportion.
it('shows one hero card a page, or a centred one between its neighbours', () => {
  const single = Layout.getHeroBannerLayout(390, 390, false);
  expect(single).toMatchObject({ pageWidth: 390, sideInset: 0, cardInset: 0 });
  expect([single.cardWidth, single.cardHeight]).toEqual([expect.closeTo(358.8), expect.closeTo(197.34)]);
  expect(Layout.getHeroBannerLayout(800, 800, true)).toMatchObject({
    cardWidth: 512,
    cardHeight: 275,
    pageWidth: 520,
    sideInset: 140,
    cardInset: 144,
  });
  expect(Layout.getHeroBannerLayout(500, 500, true)).toMatchObject({ cardWidth: 468, cardHeight: 251.3671875 });
});

// The banner is 0.32 * 500 = 160 wide. With an inset of 100 the card moves 160 + 16 - 100 = 76; an
// inset of 200 has room already, so the card moves by just the gap of 8.
it('makes room for the banner after the last hero card', () => {
  const trailing = (pageWidth: number, peek: boolean, cardInset = 0) =>
    Layout.getHeroBannerTrailingLayout({ pageWidth, peek, cardInset });
  expect(trailing(500, false)).toEqual({ shift: 168, right: 20 });
  expect(trailing(500, true, 100)).toEqual({ shift: 76, right: 8 });
  expect(trailing(500, true, 200)).toEqual({ shift: 8, right: 40 });
});
