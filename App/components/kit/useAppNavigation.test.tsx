import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { useEffect } from 'react';
import { expect, it } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { BareStack } from '../../../tests/BareStack';
import { Screens } from '../../../tests/Screens';
import { Touchable } from './Touchable';
import { useAppNavigation } from './useAppNavigation';

function Home() {
  const { singlePush } = useAppNavigation();
  return <Touchable accessibilityLabel="Apples" onPress={() => singlePush('Login', { name: 'Tab' })} />;
}
function Page() {
  const { goBack } = useAppNavigation();
  return <Touchable accessibilityLabel="Back" onPress={goBack} />;
}

it('opens a page once, however often its card is tapped', () => {
  // The card is on a tab, and the page opens above all tabs.
  const Tabs = () => (
    <BareStack.Navigator>
      <BareStack.Screen name="Explore" component={Home} />
    </BareStack.Navigator>
  );
  render(<Screens of={{ Tab: Tabs, Login: Page }} />);
  const pages = () => screen.queryAllByRole('button', { name: 'Back' });
  const tap = () => fireEvent.click(screen.getByRole('button', { name: 'Apples' }));
  tap();
  tap();
  expect(pages()).toHaveLength(1);
  fireEvent.click(pages()[0]!);
  expect(pages()).toHaveLength(0);
  tap();
  expect(pages()).toHaveLength(1);
});

it.each(['leave', 'replace'] as const)('a page that closes after an answer (%s) keeps those above it', (how) => {
  let answer = () => {};
  const Asking = () => {
    const navigation = useAppNavigation();
    useEffect(() => void (answer = () => (how === 'leave' ? navigation.leave() : navigation.replace('SignUp'))));
    return null;
  };
  const { navigationRef, push } = NavigationService;
  const Other = () => null;
  render(
    <NavigationContainer ref={navigationRef}>
      <BareStack.Navigator>
        <BareStack.Screen name="Tab" component={Other} />
        <BareStack.Screen name="Search" component={Asking} />
        <BareStack.Screen name="Scan" component={Other} />
        <BareStack.Screen name="SignUp" component={Other} />
      </BareStack.Navigator>
    </NavigationContainer>,
  );
  act(() => push('Search'));
  act(() => push('Scan'));
  act(() => answer());
  const names = navigationRef.getRootState()?.routes.map(({ name }) => name);
  expect(names).toEqual(how === 'leave' ? ['Tab', 'Scan'] : ['Tab', 'SignUp', 'Scan']);
});
