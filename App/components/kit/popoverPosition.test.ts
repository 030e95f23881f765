import { expect, it } from 'vitest';
import { ARROW_SIZE, popoverPosition } from './popoverPosition';

const anchor = { width: 40, height: 20 };
const size = { width: 100, height: 30 };

it.each([
  ['top', 0, [-30, -38]],
  ['top', -80, [50, -38]],
  ['bottom', 0, [-30, 28]],
  ['left', 0, [-108, -5]],
  ['right', 0, [48, -5]],
] as const)('is placed at the %s, shifted by %i, and points at its anchor', (placement, offset, [left, top]) => {
  const { bubble, arrow } = popoverPosition(placement, anchor, size, offset);
  expect(bubble).toEqual({ left, top });
  const middle = [bubble.left + arrow.left + ARROW_SIZE.width / 2, bubble.top + arrow.top + ARROW_SIZE.height / 2];
  const axis = placement === 'top' || placement === 'bottom' ? 0 : 1;
  expect(middle[axis]).toBe([anchor.width / 2, anchor.height / 2][axis]);
});
