import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { GoodsApi } from '@/services/product/GoodsApi';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import { logIn } from '../../../../tests/session';
import { goShopping } from '../../../../tests/shopper';
import { TestProviders } from '../../../../tests/TestProviders';
import BuyTogether from './BuyTogether';
import BuyTogetherList from './BuyTogetherList';

const shop = openSandbox();

it("shows the member's prices to a guest who logs in and comes back", async () => {
  const { store } = await goShopping(shop);
  const itemCode = '102300';
  const productList = await GoodsApi.getGoodsDetailRedemptionList({ itemCode });
  const ProductDetail = () => <BuyTogether productList={productList} itemCode={itemCode} />;
  render(
    <TestProviders store={store}>
      <Screens of={{ ProductDetail, BuyTogetherList }} />
    </TestProviders>,
  );
  fireEvent.click(screen.getByRole('link'));
  await screen.findByRole('button', { name: 'Go back' });
  await act(() => logIn(store));
  expect(await screen.findByText('$65.80')).toBeVisible();
});
