import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import type { Product } from '@/services/product/records';
import { quantityOf } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { App, store } from '../../../tests/app';
import { Screens } from '../../../tests/Screens';
import { ProductCompareCard } from './ProductCompareCard';

const money = (value: number) => ({ value, formattedValue: `HK$${value}` });
const soldOut = { stockLevelStatus: 'outOfStock', stockLevel: 5 };
function open(product: Product, isCurrent = false) {
  const Page = () => (
    <ProductCompareCard
      product={{ code: 'BP_7', name: 'Tea', zuduPrice: money(10), productNumberOfReview: 30, ...product }}
      isCurrent={isCurrent}
      currentProductReviewData={isCurrent ? [1, 2] : undefined}
    />
  );
  render(
    <App>
      <Screens of={{ ProductCompareList: Page, ProductDetail: null }} />
    </App>,
  );
}

it.each<[Product, string[]]>([
  [{}, ['$10', 'Reviews: 30']],
  [{ zuduMarkDownPrice: money(10) }, ['$10']],
  [{ zuduMarkDownPrice: money(9), zuduMarkDownMemPrice: money(8) }, ['$8', '$10']],
  [{ flashSalePrice: { flashSalePriceData: money(5) }, zuduMarkDownMemPrice: money(8) }, ['$5', '$10']],
  [{ flashSalePrice: { flashSalePriceData: money(5), remainingQuota: 0 }, zuduMarkDownMemPrice: money(8) }, ['$8']],
  [
    { zuduFirstMultiBuyDatas: [{ totalDiscountedPrice: money(25), quantity: 2 }], promotionFirstTag: 'New' },
    ['$25 / 2'],
  ],
  [{ stock: soldOut, promotionFirstTag: 'New' }, ['Sold out']],
])('shows, for %o, the texts %o', (product, texts) => {
  open(product);
  for (const text of texts) screen.getByText(text);
  expect(screen.getByRole('group')).toBeInTheDocument();
});

it('counts the reviews loaded by the product page, and opens products by their code without the prefix', () => {
  open({}, true);
  screen.getByText('Reviews: 2');
  fireEvent.click(screen.getByRole('link'));
  expect(NavigationService.navigationRef.getCurrentRoute()).toMatchObject({
    name: 'ProductDetail',
    params: { itemCode: '7' },
  });
});

it('shows how many of the variant that it adds are in the cart', () => {
  const entries = [{ product: { code: '8' }, quantity: 2 }];
  store.dispatch(CartActions.setCurrentCart({ deliveryMode: { type: 'HOME' }, entries }));
  open({ deafultVariantCode: '8' });
  screen.getByRole('button', { name: /2/ });
});

it('removes one item per tap, even if free items exceed the limit per order', () => {
  const entries = [{ product: { code: '7' }, quantity: 4, autoAddedQuantity: 2 }];
  store.dispatch(CartActions.setCurrentCart({ selectedDistrict: 'EAST', deliveryMode: { type: 'HOME' }, entries }));
  open({ zuduMaxOrderQuantity: 2 });
  fireEvent.click(screen.getByRole('button', { name: /4/ }));
  fireEvent.click(screen.getByRole('button', { name: /^One less/ }));
  expect(quantityOf(store.getState(), '7')).toBe(3);
});
