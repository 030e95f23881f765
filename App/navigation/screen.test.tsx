/*
 * Checks the placeholder that `screen` shows for a page whose code never arrives, first directly
 * in a stack and then in a tab inside that stack.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { render, screen as page } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it } from 'vitest';
import { App } from '../../tests/app';
import { BareStack } from '../../tests/BareStack';
import { screen } from './screen';

const Tabs = createBottomTabNavigator();
/**
 * This promise never settles, so both uses of `Late` stay in the loading state for the whole test.
 */
const Late = screen(() => new Promise<never>(() => {}));
const Home = () => (
  <Tabs.Navigator screenOptions={{ headerShown: false }}>
    <Tabs.Screen name="Explore" component={Late} />
  </Tabs.Navigator>
);

it('shows a back button while a page is loading, but not on a tab', async () => {
  render(
    <App>
      <NavigationContainer initialState={{ index: 1, routes: [{ name: 'Tab' }, { name: 'FlashSale' }] }}>
        <BareStack.Navigator>
          <BareStack.Screen name="Tab" component={Home} />
          <BareStack.Screen name="FlashSale" component={Late} />
        </BareStack.Navigator>
      </NavigationContainer>
    </App>,
  );
  // `getByRole` throws unless exactly one button matches, so this line also asserts that the stack
  // page has its back button.
  await userEvent.click(page.getByRole('button', { name: 'Go back' }));
  expect(page.queryByRole('button', { name: 'Go back' })).toBeNull();
  // The indicator shows that the tab is still loading, so the missing button is not due to a
  // finished page.
  expect(page.getByRole('progressbar')).toBeVisible();
});
