import { act, render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import '@/store';
import FlashSaleCountDown from './FlashSaleCountDown';

const NOW = Date.UTC(2030, 0, 1, 4);
beforeEach(() => void vi.useFakeTimers({ now: NOW }));
afterEach(() => void vi.useRealTimers());

const numbers = () =>
  screen
    .getByRole('timer')
    .textContent?.match(/[\d,]+/g)
    ?.join(' ');
const inSeconds = (seconds: number) => new Date(NOW + 1000 * seconds).toISOString();
type Props = ComponentProps<typeof FlashSaleCountDown>;

const soon = inSeconds(93_784.5);
it.each<[string, Props, string]>([
  ['more than a day', { endDate: soon }, '01 02 03 04'],
  ['more than a thousand days', { endDate: inSeconds(1234 * 86_400) }, '1,234 00 00 00'],
  ['less than a second', { endDate: inSeconds(0.9) }, '00 00 00 00'],
  ['a sale that is over', { endDate: inSeconds(-93_784) }, '00 00 00 00'],
  ['an inactive sale', { endDate: soon, activeFlashSale: false }, '00 00 00 00'],
  ['a sale without an end', {}, '00 00 00 00'],
  ['an unreadable end date', { endDate: 'tomorrow' }, '00 00 00 00'],
  ['an end in Hong Kong time', { endDate: '2030-01-01T13:00:00+0800' }, '00 01 00 00'],
  ['an end without a time zone', { endDate: '2030-01-01T13:00:00' }, '00 09 00 00'],
])('counts down %s', (_, props, text) => {
  render(<FlashSaleCountDown activeFlashSale viewType="item" {...props} />);
  expect(numbers()).toBe(text);
});

it('updates every second, and follows a new end date', () => {
  const { rerender, unmount } = render(<FlashSaleCountDown activeFlashSale endDate={inSeconds(61)} />);
  act(() => void vi.advanceTimersByTime(3000));
  expect(numbers()).toBe('00 00 00 58');
  rerender(<FlashSaleCountDown activeFlashSale endDate={inSeconds(3603)} />);
  act(() => void vi.advanceTimersByTime(1000));
  expect(numbers()).toBe('00 00 59 59');
  unmount();
  expect(vi.getTimerCount()).toBe(0);
});

it('says that the sale is over only if activeFlashSale is not set', () => {
  const { rerender } = render(<FlashSaleCountDown endDate={soon} />);
  expect(screen.getByText('The sale is over')).toBeInTheDocument();
  rerender(<FlashSaleCountDown activeFlashSale endDate={inSeconds(-5)} />);
  expect(screen.queryByText('The sale is over')).toBeNull();
});
