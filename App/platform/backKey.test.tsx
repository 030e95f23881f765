import { fireEvent, render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { onBackKey } from './backKey';

it('calls the newest listener first, and the others only if it does not handle the key', () => {
  const calledHandlers: string[] = [];
  const listen = (name: string, takes: boolean) => onBackKey(() => calledHandlers.push(name) > 0 && takes);
  const press = () => {
    calledHandlers.length = 0;
    fireEvent.keyDown(document.body, { key: 'Escape' });
    return calledHandlers.join();
  };
  const leave = [listen('screen', true), listen('filter', false), listen('popup', true)];
  expect(press()).toBe('popup');
  leave[2]?.();
  expect(press()).toBe('filter,screen');
  for (const stop of leave) stop();
  expect(press()).toBe('');
});

it('leaves the key to an input method that is composing', () => {
  const listener = vi.fn(() => true);
  const leave = onBackKey(listener);
  fireEvent.keyDown(document.body, { key: 'Escape', isComposing: true });
  // Safari
  fireEvent.keyDown(document.body, { key: 'Escape', keyCode: 229 });
  expect(listener).not.toHaveBeenCalled();
  leave();
});

it('first ends typing on a page, but closes a dialog at once', () => {
  const listener = vi.fn(() => true);
  const leave = onBackKey(listener);
  const { getAllByRole } = render(
    <>
      <input />
      <div role="dialog">
        <input />
      </div>
    </>,
  );
  const presses = getAllByRole('textbox').map((field) => {
    field.focus();
    fireEvent.keyDown(field, { key: 'Escape' });
    return [listener.mock.calls.length, document.activeElement === field];
  });
  expect(presses).toEqual([
    [0, false],
    [1, true],
  ]);
  leave();
});
