import { createNavigatorFactory, NavigationContainer } from '@react-navigation/native';
import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { App } from '../../tests/app';
import { StackNavigator } from './StackNavigator';

const { Screen } = createNavigatorFactory(StackNavigator)();
const Shelf = () => null;

it.each([
  ['shows a header by default', {}, true],
  ['leaves the header to the screens', { headerMode: 'none' }, false],
  ['lets the options of the screens decide', { headerMode: 'none', screenOptions: { headerShown: true } }, true],
] as const)('%s', (_, options, isShown) => {
  render(
    <App>
      <NavigationContainer>
        <StackNavigator {...options}>
          <Screen name="Shelf" component={Shelf} />
        </StackNavigator>
      </NavigationContainer>
    </App>,
  );
  expect(screen.queryByRole('heading', { name: 'Shelf' }) !== null).toBe(isShown);
});
