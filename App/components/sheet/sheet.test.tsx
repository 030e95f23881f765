import type { BottomSheetModal } from '@gorhom/bottom-sheet';
import { act, fireEvent, render, renderHook, screen, waitFor, within } from '@testing-library/react';
import { createRef, type PropsWithChildren } from 'react';
import { Platform, Text } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, expect, it, vi } from 'vitest';
import '@/store';
import { AppBottomSheetModalDark } from './AppBottomSheetModal';
import { useBottomSheetSafeAreaInset } from './safeArea';
import { dismissSheets, SheetHost } from './SheetHost';
import { getTabBarMode } from './tabBarMode';

afterEach(() => void vi.restoreAllMocks());

const windowWith =
  (bottom: number) =>
  ({ children }: PropsWithChildren) => (
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom, left: 0 }}>{children}</SafeAreaInsetsContext>
  );

it('is a dialog named after its heading, and closes on a tap on the backdrop and with the back key', async () => {
  const sheet = createRef<BottomSheetModal>();
  render(
    <SheetHost>
      <AppBottomSheetModalDark ref={sheet} snapPoints={['50%']}>
        <Text role="heading">Three for two</Text>
      </AppBottomSheetModalDark>
    </SheetHost>,
    { wrapper: windowWith(0) },
  );
  expect(screen.queryByText('Three for two')).toBeNull();
  const open = async () => {
    act(() => sheet.current?.present());
    expect(await screen.findByText('Three for two')).toBeInTheDocument();
    const dialog = within(screen.getByRole('dialog', { name: 'Three for two' }));
    const behind = dialog.getByRole('button', { name: 'Close' });
    await waitFor(() => expect(behind.parentElement).toHaveStyle({ opacity: 0.6 }));
    return behind;
  };
  const closed = () => waitFor(() => expect(screen.queryByText('Three for two')).toBeNull());
  fireEvent.click(await open());
  await closed();

  await open();
  fireEvent.keyDown(document.body, { key: 'Escape' });
  await closed();
});

it('closes when the screen changes while it is still opening', async () => {
  const sheet = createRef<BottomSheetModal>();
  render(
    <SheetHost>
      <Text>Try again</Text>
      <AppBottomSheetModalDark ref={sheet} snapPoints={['50%']}>
        <Text>Three for two</Text>
      </AppBottomSheetModalDark>
    </SheetHost>,
    { wrapper: windowWith(0) },
  );
  act(() => sheet.current?.present());
  await screen.findByText('Three for two');
  act(dismissSheets);
  await waitFor(() => expect(screen.queryByText('Three for two')).toBeNull());
});

it.each([
  [34, 0, 0],
  [35, 0, 16],
  [35, 24, 24],
  ['17.2', 0, 0],
  ['0.0.0', 0, 0],
])('keeps a sheet clear of the system bar: version %s with an inset of %i', (version, bottom, inset) => {
  vi.spyOn(Platform, 'Version', 'get').mockReturnValue(version);
  expect(renderHook(() => useBottomSheetSafeAreaInset(), { wrapper: windowWith(bottom) }).result.current).toBe(inset);
});

it.each([
  ['between side insets', true, { right: 44 }, true, true, true],
  ['in part of the screen', true, {}, false, true, false],
  ['in an ordinary window', true, undefined, true, false, false],
  ['only where it is built in', false, { left: 44 }, false, false, false],
])('uses the native tab bar %s', (_, useNative, insets, isFullScreen, nativeTabs, screensPadHorizontal) => {
  expect(getTabBarMode(useNative, insets, isFullScreen)).toEqual({ nativeTabs, screensPadHorizontal });
});
