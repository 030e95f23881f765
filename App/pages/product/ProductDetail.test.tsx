/*
 * Opens the product screen with several sets of route parameters and checks which item code
 * reaches the page, or that the not-found notice appears.
 */
import { render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { App } from '../../../tests/app';
import { Screens } from '../../../tests/Screens';
import ProductDetailScreen from './ProductDetail';

vi.mock('./ProductPageView', () => ({
  ProductPageView: ({ visit }: { visit: { itemCode: string } }) => `Product ${visit.itemCode}`,
}));

// With both codes given, `itemCode` wins; `code` is the fallback.
it.each([
  [{ itemCode: '1', code: '2' }, 'Product 1'],
  [{ code: '2' }, 'Product 2'],
  [{}, /can’t find/],
])('opened with %o, shows %s', async (params, shown) => {
  render(
    <App>
      <Screens of={{ ProductDetail: ProductDetailScreen }} params={params} />
    </App>,
  );
  expect(await screen.findByText(shown)).toBeVisible();
});
