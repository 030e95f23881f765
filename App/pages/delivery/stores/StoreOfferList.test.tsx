import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { App } from '../../../../tests/app';
import { BareStack } from '../../../../tests/BareStack';
import StoreOfferList from './StoreOfferList';

const show = (...posters: string[]) =>
  render(
    <App>
      <NavigationContainer>
        <BareStack.Navigator>
          <BareStack.Screen
            name="StoreOfferList"
            component={StoreOfferList}
            initialParams={{ offers: posters.map((posterImg) => ({ posterImg })) }}
          />
        </BareStack.Navigator>
      </NavigationContainer>
    </App>,
  );

it('goes round the posters in both directions, and says when there are none', () => {
  const { unmount } = show('https://shop.example/1.png', 'https://shop.example/2.png', 'https://shop.example/3.png');
  const current = () => document.querySelector('[aria-current="true"]')?.getAttribute('aria-label');
  const turn = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
  turn('Previous offer');
  expect(current()).toBe('Picture 3 of 3');
  turn('Next offer');
  expect(current()).toBe('Picture 1 of 3');
  unmount();
  show();
  expect(screen.getByText('This store has no offers at the moment')).toBeInTheDocument();
});
