import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { enableMouseDragging } from './mouse';

it('scrolls a list by dragging it with the mouse, which opens nothing, and still handles clicks', () => {
  const open = vi.fn();
  enableMouseDragging();
  render(
    <div data-testid="list" style={{ overflowX: 'auto' }}>
      <button type="button" onClick={open}>
        Card
      </button>
    </div>,
  );
  const list = screen.getByTestId('list');
  Object.defineProperty(list, 'scrollWidth', { value: 1000 });
  const press = (pointerType: string, to: number, down = 0) => {
    const at = (clientX: number, clientY = 0) => ({ clientX, clientY, pointerType, button: 0 });
    fireEvent.pointerDown(screen.getByText('Card'), at(100));
    fireEvent.pointerMove(window, at(to, down));
    fireEvent.pointerUp(window, at(to, down));
    fireEvent.pointerMove(window, at(0));
    fireEvent.click(screen.getByText('Card'));
    return [list.scrollLeft, open.mock.calls.length];
  };
  expect(press('mouse', 60)).toEqual([40, 0]);
  expect(press('mouse', 98)).toEqual([40, 1]);
  expect(press('touch', 20)).toEqual([40, 2]);
  expect(press('mouse', 100, 60)).toEqual([40, 3]);
  // A map moves with the mouse in any direction, and its markers with it.
  expect(press('mouse', 100, 5000)).toEqual([40, 3]);
});
