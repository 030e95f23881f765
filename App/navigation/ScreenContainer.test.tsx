import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { recordTouch } from '@/utils/lastTouch';
import { ScreenContainer } from './ScreenContainer';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it.each([
  ['at once', 0, 300],
  ['on a busy device', 1000, 1],
])('ignores only the second half of a double tap on a screen that opens %s', (_, drawing, left) => {
  let isDrawn = false;
  function Slow() {
    if (!isDrawn) vi.advanceTimersByTime(drawing);
    isDrawn = true;
    return null;
  }
  const { Navigator, Screen } = createNativeStackNavigator();
  const Page = () => (
    <ScreenContainer>
      <Slow />
    </ScreenContainer>
  );
  recordTouch();
  render(
    <NavigationContainer>
      <Navigator>
        <Screen name="Page" component={Page} />
      </Navigator>
    </NavigationContainer>,
  );
  const isCovered = () => screen.getByRole('main').childElementCount > 0;
  act(() => void vi.advanceTimersByTime(left - 1));
  expect(isCovered()).toBe(drawing === 0);
  act(() => void vi.advanceTimersByTime(1));
  expect(isCovered()).toBe(false);
});
