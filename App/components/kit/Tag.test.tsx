import { render, screen } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import type { ComponentProps } from 'react';
import { expect, it, vi } from 'vitest';
import '@/store';
import StockStatus from './StockStatus';
import Tag, { TagColorList } from './Tag';
import { TagLargeShadow } from './TagLargeShadow';

const press = (element: HTMLElement) => userEvent.click(element, { pointerEventsCheck: 0 });

it.each<[ComponentProps<typeof Tag>, string, 'pressed' | 'removed' | undefined]>([
  [{ label: 'Organic', count: 3 }, 'Organic (3)', 'pressed'],
  [{ label: 'Organic', count: 0 }, 'Organic', 'pressed'],
  [{ label: 'Organic', disabled: true, count: 3 }, 'Unavailable (3)', undefined],
  [{ startTime: '08:00', endTime: '10:00', count: 2 }, '08:0010:00 (2)', 'pressed'],
  [{ startTime: '08:00', endTime: '10:00', count: 2, disabled: true }, 'Unavailable', undefined],
  [{ startTime: '08:00' }, '', 'pressed'],
  [{ label: 'Organic', isSingle: true }, 'Organic', 'removed'],
  [{ label: 'Organic', isSingle: true, disabled: true }, 'Unavailable', undefined],
])('has the right text and action: %j', async (props, text, outcome) => {
  const done = vi.fn();
  render(<Tag onPress={() => done('pressed')} onRemove={() => done('removed')} {...props} />);
  const chip = screen.getByRole('button');
  expect(chip.textContent).toBe(text);
  await press(chip);
  expect(done.mock.lastCall?.[0]).toBe(outcome);
});

it('allows choosing a colour unless it is sold out', async () => {
  const onChange = vi.fn();
  const red = { code: 'r', colorDescription: 'Red', stockStatus: StockStatus.InStock };
  const green = { code: 'g', colorDescription: 'Green', stockStatus: StockStatus.OutOfStock };
  const blue = { code: 'b', colorDescription: 'Blue', stockStatus: StockStatus.LowInStock };
  render(<TagColorList colors={[red, green, blue]} active={red} showName onChange={onChange} />);
  const chosen = () => screen.getByRole('radio', { checked: true }).getAttribute('aria-label');
  expect(chosen()).toBe('Red');
  await press(screen.getByRole('radio', { name: 'Green' }));
  expect([chosen(), onChange.mock.calls.length]).toEqual(['Red', 0]);
  await press(screen.getByRole('radio', { name: 'Blue' }));
  expect(onChange).toHaveBeenCalledExactlyOnceWith(blue);
  expect(screen.getByText('Blue')).toBeInTheDocument();
});

it('enables a timeslot only if it is known to be available', async () => {
  const onPress = vi.fn();
  const slot = { active: false, startTime: '08:00', endTime: '10:00', onPress };
  render(
    <>
      <TagLargeShadow {...slot} isAvail />
      <TagLargeShadow {...slot} isAvail isFull />
      <TagLargeShadow {...slot} />
    </>,
  );
  const slots = screen.getAllByRole('radio');
  expect(slots.map((one) => one.textContent)).toEqual(['08:0010:00', 'Unavailable', 'Unavailable']);
  for (const one of slots) await press(one);
  expect(onPress).toHaveBeenCalledOnce();
});
