import { render, screen } from '@testing-library/react';
import { Dimensions, Platform, Text, TextInput } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, expect, it, vi } from 'vitest';
import { bringIntoView, type ScrollableElement } from '@/platform/bringIntoView';
import { mockKeyboard } from '../../../tests/keyboard';
import { advanceTime, renderUnderOverlays } from '../../../tests/overlays';
import { KeyboardAvoider } from './KeyboardAvoider';

const { OS } = Platform;
afterEach(() => void (Platform.OS = OS));

const { height: window } = Dimensions.get('window');
const STRIP = 34;

it.each([
  ['android', 'covers its lower part', { height: 291 }, 291],
  ['ios', 'covers its lower part', { height: 336, screenY: window - 336 }, 336 - STRIP],
  ['ios', 'is only a toolbar for a hardware keyboard', { height: 336, screenY: window - 69 }, 69 - STRIP],
  ['ios', 'fades in and out', { height: 0, screenY: 0 }, 0],
] as const)('on %s the app ends above a keyboard that %s', (os, _, metrics, room) => {
  Platform.OS = os;
  const keyboard = mockKeyboard();
  render(
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: STRIP, left: 0 }}>
      <KeyboardAvoider>
        <Text>The shop</Text>
      </KeyboardAvoider>
    </SafeAreaInsetsContext>,
  );
  const app = screen.getByText('The shop').parentElement;
  keyboard.show(metrics);
  expect(app).toHaveStyle({ marginBottom: `${room}px` });
  keyboard.hide();
  expect(app).toHaveStyle({ marginBottom: '0px' });
});

const scrolled = vi.fn();
/** A field with these edges, in a horizontally scrolling row, in a page that is visible down to 400. */
function fieldAt(top: number, bottom: number): ScrollableElement {
  const place = (over: Partial<ScrollableElement>, from = 0, to = 400): ScrollableElement => ({
    parentElement: null,
    clientHeight: 300,
    scrollHeight: 300,
    scrollTop: 0,
    getBoundingClientRect: () => ({ top: from, bottom: to }) as DOMRect,
    ...over,
  });
  const page = place({ scrollTo: scrolled, scrollHeight: 2000, scrollTop: 50 }, 100);
  const row = place({ scrollTo: () => expect.fail('The row moved'), parentElement: place({ parentElement: page }) });
  return place({ parentElement: row }, top, bottom);
}

it.each([
  ['stays in view', 200, 250, undefined],
  ['scrolls into view with some room below', 450, 500, 50 + 200],
  ['shows its top when it is tall', 300, 900, 50 + 200],
])('the focused field %s', async (_, top, bottom, y) => {
  scrolled.mockClear();
  bringIntoView(fieldAt(top, bottom));
  expect(scrolled.mock.calls).toEqual(y === undefined ? [] : [[{ y }]]);
});

it('shows a list that still lacks a choice, which phones cannot focus', async () => {
  scrolled.mockClear();
  const { focusFirst } = await import('@/platform/focus.ts');
  focusFirst(fieldAt(60, 90) as never, true);
  expect(scrolled.mock.calls).toEqual([[{ y: 50 - 40 }]]);
});

it('scrolls to each field that is focused while the keyboard is open', async () => {
  scrolled.mockClear();
  const keyboard = mockKeyboard();
  Object.assign(TextInput.State, { currentlyFocusedInput: () => fieldAt(450, 500) });
  renderUnderOverlays(<TextInput aria-label="Name" />);
  const field = screen.getByLabelText('Name');
  field.focus();
  await advanceTime(1000);
  expect(scrolled).not.toHaveBeenCalled();
  keyboard.show({ height: 291 });
  await advanceTime(1000);
  expect(scrolled).toHaveBeenCalledTimes(1);
  field.blur();
  field.focus();
  await advanceTime(1000);
  expect(scrolled).toHaveBeenCalledTimes(2);
});
