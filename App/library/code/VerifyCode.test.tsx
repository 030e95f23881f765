import { act, fireEvent, screen } from '@testing-library/react';
import { createRef, type ComponentRef } from 'react';
import { expect, it, vi } from 'vitest';
import { Popup, setPopupOpener, type PopupHandle } from '@/components/popup/Popup';
import { advanceTime, renderUnderOverlays } from '../../../tests/overlays';
import { VerifyCode } from './VerifyCode';

function open(props = {}) {
  const codes: string[] = [];
  const ref = createRef<ComponentRef<typeof VerifyCode>>();
  renderUnderOverlays(
    <VerifyCode
      ref={ref}
      accessibilityLabel="Code"
      verifyCodeLength={4}
      secureTextEntry
      coverColor="white"
      onInputChangeText={(text) => codes.push(text)}
      onInputCompleted={(text) => codes.push(`${text}!`)}
      {...props}
    />,
  );
  const field = screen.getByLabelText<HTMLInputElement>('Code');
  const cells = () => [...(field.previousElementSibling?.children ?? [])];
  return {
    ref,
    told: codes,
    type: (value: string) => fireEvent.change(field, { target: { value } }),
    /** Each digit, with a dot where it is covered. */
    read: () =>
      cells()
        .map(({ children: [code, cover] }) => {
          const isCovered = cover && getComputedStyle(cover).backgroundColor.includes('255');
          return `${code?.textContent}${isCovered ? '.' : ''}`;
        })
        .join(' '),
  };
}

it('shows the newest digit briefly, and calls onInputCompleted before onInputChangeText', async () => {
  const { type, read, told, ref } = open();
  type('1');
  type('12');
  expect(read()).toBe('1. 2  ');
  await advanceTime(500);
  expect(read()).toBe('1. 2.  ');
  type('1');
  expect(read()).toBe('1.   ');
  type('1234');
  expect(told).toEqual(['1', '12', '1', '1234!', '1234']);
  act(() => ref.current?.reset());
  await advanceTime(500);
  expect([read(), told.length]).toEqual(['   ', 5]);
});

it.each([
  ['12x', '12', ['12']],
  ['12 ', '12', ['12']],
  ['1x34', '134', ['12', '134']],
])('asks for digits when "%s" is entered, and keeps "%s"', (entered, kept, news) => {
  let answer = () => {};
  const hidden = vi.fn();
  const host: PopupHandle = { show: () => {}, hidden };
  setPopupOpener((_, options) => {
    answer = () => options.onCancel?.(hidden);
    return host;
  });
  const alert = vi.spyOn(Popup, 'Alert');
  const { type, read, told } = open({ secureTextEntry: false });
  type('12');
  type(entered);
  expect([alert.mock.lastCall?.[0].content, told]).toEqual(['Only numbers to be entered', ['12']]);
  act(answer);
  expect([read().replaceAll(' ', ''), told, hidden.mock.calls.length]).toEqual([kept, news, 1]);
  setPopupOpener(undefined);
});

it('starts with the initial codes', () => {
  expect(open({ initialCodes: [1, ' ', '2'] }).read()).toBe('1. 2.  ');
});
