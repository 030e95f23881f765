import { fireEvent, screen } from '@testing-library/react';
import { useContext, type ComponentProps } from 'react';
import { Pressable, Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import { advanceTime, renderUnderOverlays } from '../../../../tests/overlays';
import { ConfirmActionSheet } from './ConfirmActionSheet';
import { ConfirmActionSheetContext } from './context';

/** Terms with a checkbox that enables OK. */
function Terms() {
  const { disabled, setDisabled } = useContext(ConfirmActionSheetContext);
  return (
    <Pressable role="checkbox" aria-checked={!disabled} onPress={() => setDisabled(!disabled)}>
      <Text>Terms</Text>
    </Pressable>
  );
}

type Options = ComponentProps<typeof ConfirmActionSheet>;
function open(options: Options) {
  const page = (show: boolean) => (
    <ConfirmActionSheet {...options} show={show}>
      <Terms />
    </ConfirmActionSheet>
  );
  const { redraw } = renderUnderOverlays(page(false));
  redraw(page(true));
  return async () => {
    redraw(page(false));
    await advanceTime(300);
    expect(screen.queryByText('Terms')).toBeNull();
  };
}

it('lets its content disable the OK button', async () => {
  const onOk = vi.fn();
  const close = open({ onOk });
  const ok = screen.getByRole('button', { name: 'Confirm' });
  fireEvent.click(screen.getByRole('checkbox'));
  expect(ok).toBeDisabled();
  fireEvent.click(ok);
  fireEvent.click(screen.getByRole('checkbox'));
  fireEvent.click(ok);
  expect(onOk).toHaveBeenCalledOnce();
  await close();
});

it.each<[Options, string[]]>([
  [{}, ['Cancel', 'Confirm']],
  [{ buttonType: 'confirm', okText: 'Accept' }, ['Accept']],
  [{ buttonType: 'none' }, []],
  [{ showButton: false }, []],
])('with %o has the buttons %o', async (options, names) => {
  const close = open(options);
  expect(screen.queryAllByRole('button').map(({ textContent }) => textContent)).toEqual(names);
  await close();
});

it('closes on a downward swipe, with the back key, and with an invisible button if it shows none', async () => {
  const setShow = vi.fn();
  const close = open({ setShow, showButton: false });
  const handle = screen.getByTestId('viewSheetHandle');
  for (const way of [20, 21]) {
    const finger = (pageY: number) => [{ identifier: 0, target: handle, pageX: 0, pageY, clientX: 0, clientY: pageY }];
    fireEvent.touchStart(handle, { touches: finger(0), changedTouches: finger(0) });
    await advanceTime(16);
    fireEvent.touchMove(handle, { touches: finger(way), changedTouches: finger(way) });
    fireEvent.touchEnd(handle, { touches: [], changedTouches: finger(way) });
    expect(setShow).toHaveBeenCalledTimes(way - 20);
  }
  fireEvent.keyDown(window, { key: 'Escape' });
  expect(setShow).toHaveBeenCalledTimes(2);
  fireEvent.click(screen.getByRole('button', { name: 'Close' }));
  expect(setShow).toHaveBeenCalledTimes(3);
  await close();
});

it('without a swipe handler, treats the back key like a tap outside', async () => {
  const backgroundOnPress = vi.fn();
  const close = open({ backgroundOnPress });
  fireEvent.keyDown(window, { key: 'Escape' });
  expect(backgroundOnPress).toHaveBeenCalledOnce();
  await close();
});
