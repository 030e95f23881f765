/*
 * Renders the tabs under a mocked window mode and checks that a change of tab bar, not a mere
 * rerender, makes the saved scroll position of the home tab pending again.
 */
import { render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { peekPendingHomeScroll, saveHomeScroll } from '@/utils/home/HomeScrollMemory';
import { AdaptiveHomeTabs } from './AdaptiveHomeTabs';

/**
 * Hoisted along with the mocks that read it. The mocked hook hands out this same object, so
 * changing it takes effect in the next render.
 */
const mode = vi.hoisted(() => ({ nativeTabs: false }));
vi.mock('@/components/sheet/tabBarMode', () => ({ USE_NATIVE_TABS: true, useTabBarMode: () => mode }));
vi.mock('./LegacyTabStack', () => ({ LegacyTabStack: () => 'own bar' }));
vi.mock('./NativeHomeTabs', () => ({ NativeHomeTabs: () => 'native bar' }));

it('keeps the scroll position of the home tab when the window needs the other tab bar', () => {
  saveHomeScroll('fresh', { offset: 300, maxOffset: 900, anchor: null });
  const { container, rerender } = render(<AdaptiveHomeTabs />);
  const renderTabs = (nativeTabs: boolean) => {
    mode.nativeTabs = nativeTabs;
    rerender(<AdaptiveHomeTabs />);
    return [container.textContent, peekPendingHomeScroll('fresh')?.offset];
  };
  // The mode is the same as in the first render, so nothing is armed yet.
  expect(renderTabs(false)).toEqual(['own bar', undefined]);
  expect(renderTabs(true)).toEqual(['native bar', 300]);
});
