import { NavigationContainer } from '@react-navigation/native';
import { renderHook } from '@testing-library/react';
import { useRef, type ReactNode } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { BareStack } from '../../../tests/BareStack';
import { PDP_SCROLL_RESTORE_TIMEOUT_MS, usePdpSplitScrollRestore } from './usePdpSplitScrollRestore';

const window = vi.hoisted(() => ({ width: 390, height: 800 }));
vi.mock('react-native', async (original) => ({ ...(await original<object>()), useWindowDimensions: () => window }));

const scrollTo = vi.fn();
/** The same route key each time, as when a pane remounts its page. */
const initialState = { routes: [{ name: 'ProductListing', key: 'listing' }] };
function openPage(itemCode: string) {
  const wrapper = ({ children }: { children: ReactNode }) => (
    <NavigationContainer initialState={initialState}>
      <BareStack.Navigator>
        <BareStack.Screen name="ProductListing">{() => children}</BareStack.Screen>
      </BareStack.Navigator>
    </NavigationContainer>
  );
  const { result, unmount } = renderHook(() => usePdpSplitScrollRestore(itemCode, useRef({ scrollTo })), { wrapper });
  return { ...result.current, close: unmount };
}
const leaveAt = (itemCode: string, offset: number) => {
  const page = openPage(itemCode);
  page.rememberScroll(offset);
  page.close();
};

beforeEach(() => {
  vi.useFakeTimers();
  scrollTo.mockClear();
  return () => vi.useRealTimers();
});

it('restores the scroll position as soon as the page is tall enough', () => {
  leaveAt('A', 1200);
  const page = openPage('A');
  page.onContentSizeChange(390, 1999);
  page.rememberScroll(7);
  expect(scrollTo).not.toHaveBeenCalled();
  page.onContentSizeChange(390, 2000);
  page.onContentSizeChange(390, 2500);
  expect(scrollTo.mock.calls).toEqual([[{ y: 1200, animated: false }]]);
  page.close();
  openPage('B').onContentSizeChange(390, 9000);
  expect(scrollTo).toHaveBeenCalledOnce();
});

it('gives up if the page stays too short', () => {
  leaveAt('C', 1200);
  const page = openPage('C');
  vi.advanceTimersByTime(PDP_SCROLL_RESTORE_TIMEOUT_MS);
  page.rememberScroll(30);
  page.onContentSizeChange(390, 5000);
  expect(scrollTo).not.toHaveBeenCalled();
  page.close();
  openPage('C').onContentSizeChange(390, 830);
  expect(scrollTo).toHaveBeenCalledWith({ y: 30, animated: false });
});
