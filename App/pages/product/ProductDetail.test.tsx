import { NavigationContainer } from '@react-navigation/native';
import { render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { App } from '../../../tests/app';
import { BareStack } from '../../../tests/BareStack';
import ProductDetailScreen from './ProductDetail';

vi.mock('./ProductPageView', () => ({
  ProductPageView: ({ visit }: { visit: { itemCode: string } }) => `Product ${visit.itemCode}`,
}));

it.each([
  [{ itemCode: '1', code: '2' }, 'Product 1'],
  [{ code: '2' }, 'Product 2'],
  [{}, /no longer available/],
])('opened with %o it shows %s', async (params, shown) => {
  render(
    <App>
      <NavigationContainer>
        <BareStack.Navigator>
          <BareStack.Screen name="ProductDetail" component={ProductDetailScreen} initialParams={params} />
        </BareStack.Navigator>
      </NavigationContainer>
    </App>,
  );
  expect(await screen.findByText(shown)).toBeVisible();
});
