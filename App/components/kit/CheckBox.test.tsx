import { render, screen } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { expect, it, vi } from 'vitest';
import { CheckBox } from './CheckBox';

it('reports a tap, but changes only with its checked prop', async () => {
  const change = vi.fn();
  const box = (checked: boolean) => <CheckBox id={7} name="I agree" checked={checked} change={change} />;
  const { rerender } = render(box(false));
  await userEvent.click(screen.getByRole('checkbox', { name: 'I agree', checked: false }));
  expect(change).toHaveBeenLastCalledWith(7, true, 'I agree');
  expect(screen.getByRole('checkbox', { checked: false })).toBeInTheDocument();

  rerender(box(true));
  await userEvent.keyboard(' ');
  expect(change).toHaveBeenLastCalledWith(7, false, 'I agree');
});

it('ignores taps while disabled', async () => {
  const change = vi.fn();
  render(<CheckBox name="I agree" disabled change={change} />);
  await userEvent.click(screen.getByRole('checkbox'), { pointerEventsCheck: 0 });
  expect(change).not.toHaveBeenCalled();
});
