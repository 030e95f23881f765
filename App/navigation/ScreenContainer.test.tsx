import { createNavigationContainerRef, NavigationContainer, StackActions } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, createEvent, fireEvent, render, screen } from '@testing-library/react';
import { View, type GestureResponderEvent } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { CoverableLayer } from '@/components/popup/Overlays';
import { recordTouch } from '@/utils/lastTouch';
import { ScreenContainer } from './ScreenContainer';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('ignores the second half of a double tap on a screen that the first one has left or returned to', () => {
  const press = vi.fn();
  const { Navigator, Screen } = createNativeStackNavigator();
  const Page = ({ route: { name } }: { route: { name: string } }) => (
    <ScreenContainer>
      <View testID={name} onStartShouldSetResponder={() => true} onResponderGrant={() => press(name)} />
    </ScreenContainer>
  );
  const navigation = createNavigationContainerRef<ReactNavigation.RootParamList>();
  render(
    <CoverableLayer style={{}}>
      <NavigationContainer ref={navigation}>
        <Navigator>
          <Screen name="List" component={Page} />
          <Screen name="Product" component={Page} />
        </Navigator>
      </NavigationContainer>
    </CoverableLayer>,
  );
  const touch = (name: string, timeStamp: number) => {
    const view = screen.getByTestId(name);
    fireEvent(view, Object.defineProperty(createEvent.mouseDown(view), 'timeStamp', { value: timeStamp }));
    fireEvent.mouseUp(view);
  };
  touch('List', 1000);
  act(() => navigation.dispatch(StackActions.push('Product')));
  touch('List', 1200);
  touch('Product', 2000);
  act(() => navigation.goBack());
  touch('List', 2200);
  touch('List', 2300);
  expect(press.mock.calls.flat()).toEqual(['List', 'Product', 'List']);
});

it('ignores the taps that a busy phone reports together with the one that has left the screen', () => {
  const { Navigator, Screen } = createNativeStackNavigator();
  const navigation = createNavigationContainerRef<ReactNavigation.RootParamList>();
  const open = vi.fn(() => navigation.dispatch(StackActions.push('Product')));
  const Page = ({ route: { name } }: { route: { name: string } }) => (
    <ScreenContainer>
      <View testID={name} onStartShouldSetResponder={() => true} onResponderGrant={open} />
    </ScreenContainer>
  );
  render(
    <NavigationContainer ref={navigation}>
      <Navigator>
        <Screen name="List" component={Page} />
        <Screen name="Product" component={Page} />
      </Navigator>
    </NavigationContainer>,
  );
  act(() => {
    const view = screen.getByTestId('List');
    for (const value of [5000, 5400]) {
      fireEvent(view, Object.defineProperty(createEvent.mouseDown(view), 'timeStamp', { value }));
      fireEvent.mouseUp(view);
    }
  });
  expect(open).toHaveBeenCalledOnce();
});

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
  recordTouch({ nativeEvent: { timestamp: 0 } } as GestureResponderEvent);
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
