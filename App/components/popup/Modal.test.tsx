import { act, fireEvent, screen } from '@testing-library/react';
import { Dimensions, Pressable, Text, TextInput, View } from 'react-native';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { onBackKey } from '@/platform/backKey';
import { advanceTime, renderUnderOverlays } from '../../../tests/overlays';
import { Modal, type ModalOptions } from './Modal';
import type { HidePopup } from './Popup';

interface Own {
  name?: string;
  onOk?: (hidden: HidePopup) => unknown;
}
const Body = ({ name = 'OK', onOk, hidden }: Own & { hidden: HidePopup }) => (
  <Pressable role="button" onPress={() => onOk?.(hidden)}>
    <Text>{name}</Text>
  </Pressable>
);

const buy = (
  <Pressable role="button">
    <Text>Buy</Text>
  </Pressable>
);
const opened = new Set<Modal<Own>>();
function open(options: Partial<ModalOptions<Own>> = {}) {
  const popup = new Modal<Own>({ children: Body, ...options });
  opened.add(popup);
  act(() => popup.show());
  return popup;
}
const button = (name: string) => screen.getByText(name).closest('button') as HTMLElement;
const press = (name: string) => fireEvent.click(button(name));
const isThere = (name = 'OK') => screen.queryByText(name) !== null;
const pressBack = () => fireEvent.keyDown(document.activeElement ?? document.body, { key: 'Escape' });

afterEach(async () => {
  for (const popup of opened) popup.hidden();
  await advanceTime(300);
});

describe('a popup', () => {
  it.each([
    ['fade', 300],
    ['slide', 300],
    ['', 0],
  ])('with the animation "%s" is removed after %i ms, and only then calls back', async (animationType, time) => {
    renderUnderOverlays(buy);
    const gone = vi.fn(() => isThere());
    open({ animationType, onOk: (hidden) => hidden(gone) });
    press('OK');
    if (time) {
      await advanceTime(time - 1);
      expect([isThere(), gone.mock.calls.length]).toEqual([true, 0]);
    }
    await advanceTime(1);
    expect(gone.mock.results).toEqual([{ type: 'return', value: false }]);
  });

  it('takes the touches that still reach the page below, because a phone draws the popup a moment later', () => {
    const press = vi.fn();
    renderUnderOverlays(<View testID="buy" onStartShouldSetResponder={() => true} onResponderGrant={press} />);
    const touch = () => {
      fireEvent.mouseDown(screen.getByTestId('buy'));
      fireEvent.mouseUp(screen.getByTestId('buy'));
    };
    touch();
    open();
    touch();
    expect(press).toHaveBeenCalledOnce();
  });

  it('opens once if a busy phone reports two taps together, and renders only after them', () => {
    const press = vi.fn(() => void open());
    renderUnderOverlays(<View testID="buy" onStartShouldSetResponder={() => true} onResponderGrant={press} />);
    const touch = () => {
      fireEvent.mouseDown(screen.getByTestId('buy'));
      fireEvent.mouseUp(screen.getByTestId('buy'));
    };
    act(() => {
      touch();
      touch();
    });
    expect(press).toHaveBeenCalledOnce();
  });

  it('ignores further taps while its callback is still running', async () => {
    renderUnderOverlays(buy);
    let end = () => {};
    const onOk = vi.fn(() => new Promise<void>((resolve) => (end = resolve)));
    open({ onOk });
    press('OK');
    press('OK');
    expect(onOk).toHaveBeenCalledOnce();
    await act(async () => end());
    press('OK');
    expect(onOk).toHaveBeenCalledTimes(2);
  });

  it('ignores further taps while it is closing', async () => {
    renderUnderOverlays(buy);
    const onOk = vi.fn((hidden: HidePopup) => hidden());
    open({ animationType: 'fade', onOk });
    press('OK');
    press('OK');
    expect(onOk).toHaveBeenCalledOnce();
  });

  const fail = () => {
    throw new Error('The caller broke');
  };
  it.each<[string, Partial<ModalOptions<Own>>]>([
    ['whose callback throws', { onOk: fail }],
    ['whose callback fails later', { onOk: () => Promise.reject(new Error('No network')) }],
    ['that breaks after it was closed', { onOk: (hidden) => hidden(fail) }],
    ['that fails to render', { children: fail }],
  ])('%s closes, and the app can be used again', async (_, options) => {
    const consoleError = vi.spyOn(console, 'error').mockImplementation(() => {});
    renderUnderOverlays(buy);
    const popup = open(options);
    if (isThere()) press('OK');
    await advanceTime(0);
    expect([isThere(), popup.isOpen()]).toEqual([false, false]);
    expect(button('Buy')).toBeVisible();
    expect(consoleError).toHaveBeenCalled();
    consoleError.mockRestore();
  });

  it('takes the focus and restores it, even after another popup has opened on top', async () => {
    renderUnderOverlays(buy);
    button('Buy').focus();
    const first = open({ name: 'First' });
    const second = open({ name: 'Second' });
    expect(button('Second')).toHaveFocus();
    act(() => second.hidden());
    expect(button('First')).toHaveFocus();
    act(() => first.hidden());
    expect(button('Buy')).toHaveFocus();
  });

  it('focuses no other control on a touch screen if a text field was submitted', () => {
    vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: true } as MediaQueryList);
    renderUnderOverlays(
      <>
        <TextInput aria-label="Password" />
        {buy}
      </>,
    );
    const password = screen.getByLabelText('Password');
    password.focus();
    fireEvent.keyDown(password, { key: 'Enter' });
    password.blur();
    const popup = open();
    act(() => popup.hidden());
    expect(document.body).toHaveFocus();
    vi.restoreAllMocks();
  });

  it('returns the focus to a bank’s page, although browsers send no event when an iframe gets it', () => {
    renderUnderOverlays(
      <>
        {buy}
        <View>
          <TextInput aria-label="Card number" />
        </View>
      </>,
    );
    button('Buy').focus();
    const ignore = (event: Event) => event.stopPropagation();
    window.addEventListener('focusin', ignore, true);
    const bank = screen.getByLabelText('Card number');
    bank.focus();
    window.removeEventListener('focusin', ignore, true);
    const popup = open();
    act(() => popup.hidden());
    expect(bank).toHaveFocus();
  });

  it('leaves the focus alone if nothing on the page had it, even after another popup', () => {
    renderUnderOverlays(buy);
    fireEvent.keyDown(document.body, { key: 'Enter' });
    for (const name of ['First', 'Second']) {
      const popup = open({ name });
      expect(button(name)).toHaveFocus();
      act(() => popup.hidden());
      expect(document.body).toHaveFocus();
    }
  });

  it('handles the back key itself, and keeps it from the screens', () => {
    renderUnderOverlays(buy);
    const screensOwn = vi.fn();
    window.addEventListener('keydown', screensOwn);
    const backgroundOnPress = vi.fn();
    const below = open({ name: 'Below', backgroundOnPress });
    const above = open({ name: 'Above' });
    // Like a screen that is focused while the popup is open.
    const leave = onBackKey(() => {
      screensOwn();
      return true;
    });
    pressBack();
    expect([isThere('Above'), backgroundOnPress.mock.calls.length]).toEqual([true, 0]);
    act(() => above.hidden());
    pressBack();
    expect([backgroundOnPress.mock.calls.length, screensOwn.mock.calls.length]).toEqual([1, 0]);
    leave();
    act(() => below.hidden());
    pressBack();
    expect(screensOwn).toHaveBeenCalledOnce();
    window.removeEventListener('keydown', screensOwn);
  });

  it('re-renders its body when the window is resized, if refreshOnLayoutChange is set', () => {
    renderUnderOverlays(buy);
    const leave = vi.fn();
    const listening = vi.spyOn(Dimensions, 'addEventListener').mockReturnValue({ remove: leave });
    let width = 390;
    const Measured = () => <Text>{width} wide</Text>;
    const popup = open({ children: Measured, refreshOnLayoutChange: true });
    const resized = listening.mock.lastCall?.[1] as () => void;
    width = 820;
    act(resized);
    expect(isThere('820 wide')).toBe(true);
    act(() => popup.hidden());
    expect(leave).toHaveBeenCalledOnce();
    listening.mockRestore();
  });

  it('opens again when it is shown while closing, and still runs the closing callback', async () => {
    renderUnderOverlays(buy);
    const then = vi.fn();
    const popup = open({ animationType: 'fade' });
    act(() => popup.hidden(then));
    await advanceTime(100);
    act(() => popup.show());
    await advanceTime(1000);
    expect([then.mock.calls.length, isThere()]).toEqual([1, true]);
  });
});

describe('a popup rendered as an element', () => {
  const placed = (show: boolean, name = 'OK') => (
    <Modal<Own> show={show} name={name}>
      {Body}
    </Modal>
  );

  it('follows changes of "show", not its initial value, and keeps the options it opened with', async () => {
    const { redraw } = renderUnderOverlays(placed(true));
    expect(isThere()).toBe(false);
    redraw(placed(false));
    redraw(placed(true));
    redraw(placed(true, 'Changed'));
    expect([isThere(), isThere('Changed')]).toEqual([true, false]);
    redraw(placed(false));
    expect(isThere()).toBe(false);
  });

  it('is removed immediately when its parent is unmounted', () => {
    const { redraw } = renderUnderOverlays(placed(false));
    redraw(placed(true));
    redraw(buy);
    expect(isThere()).toBe(false);
  });
});

it('re-renders only popups with refreshOnLayoutChange when the window is resized', () => {
  renderUnderOverlays(buy);
  const Sized = ({ name = '' }: Own) => <Text>{`${name} ${Dimensions.get('window').width}`}</Text>;
  open({ name: 'Follows', children: Sized, refreshOnLayoutChange: true });
  open({ name: 'Stays', children: Sized });
  const { width, ...others } = Dimensions.get('window');
  const get = vi.spyOn(Dimensions, 'get').mockReturnValue({ ...others, width: width + 100 });
  fireEvent(window, new Event('resize'));
  expect([isThere(`Follows ${width + 100}`), isThere(`Stays ${width}`)]).toEqual([true, true]);
  get.mockRestore();
});
