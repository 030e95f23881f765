import { fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { CustomTouchableOpacity } from './CustomTouchableOpacity';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('treats a burst of taps as one', () => {
  const onPress = vi.fn();
  render(<CustomTouchableOpacity accessibilityLabel="Pay" onPress={onPress} />);
  const tapAfter = (pause: number) => {
    vi.advanceTimersByTime(pause);
    fireEvent.click(screen.getByRole('button', { name: 'Pay' }));
    return onPress.mock.calls.length;
  };
  expect([0, 300, 500, 599, 600].map(tapAfter)).toEqual([1, 1, 1, 1, 2]);
});
