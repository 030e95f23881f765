import { act, fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { advanceTime, renderUnderOverlays } from '../../../../tests/overlays';
import { ModalQueue, type ModalQueueHandle, type QueueEntry } from './ModalQueue';

it('shows one message at a time, and calls a toast’s finishHandler after showing the next', async () => {
  let queue: ModalQueueHandle | undefined;
  renderUnderOverlays(<ModalQueue ref={(handle) => void (queue = handle ?? undefined)} />);
  const topOnPress = vi.fn();
  const alert = (message: string): QueueEntry => ({
    alertType: 'ALERT',
    alertContent: { message, topLabel: 'OK', topOnPress },
  });
  let shownText: string | null | undefined;
  const finishHandler = () => void (shownText = screen.queryByRole('alertdialog')?.textContent);
  act(() => {
    queue?.add({ alertType: 'TOAST', alertContent: { title: 'Added', finishHandler } });
    queue?.add(alert('First'));
    queue?.add(alert('Second'));
    queue?.close();
  });
  expect(screen.getByRole('status')).toHaveTextContent('Added');
  await advanceTime(1900);
  expect(screen.queryByText('First')).toBeNull();
  await advanceTime(200);
  expect(shownText).toBe('FirstOK');
  // The button alone does not close the alert.
  fireEvent.click(screen.getByRole('button', { name: 'OK' }));
  expect(topOnPress).toHaveBeenCalledOnce();
  expect(screen.queryByText('Second')).toBeNull();
  act(() => queue?.close());
  expect(screen.getByText('Second')).toBeVisible();
  act(() => queue?.close());
  expect(screen.queryByRole('alertdialog')).toBeNull();
});
