import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { ScrollView, Text } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import '@/store';
import { PullToRefresh } from './PullToRefresh';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const List = PullToRefresh(ScrollView);

it('shows a loading indicator until loading has ended', () => {
  let end = () => {};
  const loads: number[] = [];
  function Page() {
    const [loading, setLoading] = useState(false);
    end = () => setLoading(false);
    const onRefresh = () => {
      loads.push(loads.length);
      setLoading(true);
    };
    return (
      <List listLoading={loading} onRefresh={onRefresh}>
        <Text>Apples</Text>
      </List>
    );
  }
  render(<Page />);
  const touch = (pageY: number) => ({ changedTouches: [{ identifier: 0, pageX: 0, pageY }] });
  const pull = () => {
    fireEvent.touchStart(screen.getByText('Apples'), touch(100));
    const claimed = !fireEvent.touchMove(screen.getByText('Apples'), touch(160));
    fireEvent.touchEnd(screen.getByText('Apples'), touch(160));
    return claimed;
  };
  const isLoading = () => screen.queryByRole('progressbar') !== null;

  expect([isLoading(), pull(), isLoading()]).toEqual([false, true, true]);
  act(() => void vi.advanceTimersByTime(500));
  expect([loads.length, isLoading()]).toEqual([1, true]);
  act(() => end());
  expect(isLoading()).toBe(false);
  pull();
  act(() => void vi.advanceTimersByTime(500));
  expect(loads.length).toBe(2);
});
