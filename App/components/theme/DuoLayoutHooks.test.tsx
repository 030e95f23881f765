/*
 * Runs the layout hooks in a window 1000 points wide with side insets of 40, first with the flag
 * for wide layouts as it is by default, then with it on. The window size comes from a mocked
 * `Dimensions`, the insets and the pane from contexts.
 */
import { renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { Dimensions } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { FeatureFlags } from '@/config/FeatureFlags';
import { useBannerWidth, useGoodsListDuoLayout, useHeroBannerLayout } from './DuoLayoutHooks';
import { PaneWidthContext } from './windowLayout';

const width = 1000;
const insets = { top: 0, right: 40, bottom: 0, left: 40 };
const Window = ({ children }: PropsWithChildren) => (
  <SafeAreaInsetsContext value={insets}>{children}</SafeAreaInsetsContext>
);
/**
 * Keeps the insets around the pane, to show that they aren't subtracted from its width.
 */
const Pane = ({ children }: PropsWithChildren) => (
  <Window>
    <PaneWidthContext value={400}>{children}</PaneWidthContext>
  </Window>
);
const read = <Value,>(hook: () => Value, wrapper = Window) => renderHook(hook, { wrapper }).result.current;

beforeEach(() => {
  vi.spyOn(Dimensions, 'get').mockReturnValue({ width, height: 700, scale: 1, fontScale: 1 });
});
// Also undoes the flag's spy, so that it can't leak into another test.
afterEach(() => void vi.restoreAllMocks());

it('treats every window as a phone while wide layouts are off', () => {
  expect(read(useBannerWidth)).toBe(1000);
  expect(read(useGoodsListDuoLayout)).toEqual({ autoColumns: false, listWidth: undefined });
  expect(read(useHeroBannerLayout)).toMatchObject({ viewportWidth: 1000, peek: false });
});

// The content is 1000 - 40 - 40 = 920 wide. Only the banner is narrowed further, to 840; the
// peeking hero uses all 920, and the pane keeps its 400.
it('keeps wide layouts between the side insets, and product lists within their pane', () => {
  vi.spyOn(FeatureFlags, 'enableIphoneDuoLayout').mockReturnValue(true);
  expect(read(useBannerWidth)).toBe(840);
  expect(read(useHeroBannerLayout)).toMatchObject({ viewportWidth: 920, peek: true });
  expect(read(useGoodsListDuoLayout).listWidth).toBe(920);
  expect(read(useGoodsListDuoLayout, Pane).listWidth).toBe(400);
});
