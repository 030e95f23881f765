import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { I18n } from '@/i18n';
import CartActions from '@/store/cart/slice';
import { dispatchAsync } from '@/store/dispatchAsync';
import SearchActions from '@/store/search/slice';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { goShopping } from '../../../tests/shopper';
import { TestProviders } from '../../../tests/TestProviders';
import RecentlyViewed from './RecentlyViewed';

const shop = openSandbox();

it('shows a product as sold out if the chosen pick-up store lacks it', async () => {
  const { store, dispatch } = await goShopping(shop);
  dispatch(SearchActions.setViewedProductCode('BP_102200'));
  await dispatchAsync((end) => CartActions.setPickUpStore({ storeId: 'LM101', zuduPayCollect: true }, end));
  render(
    <TestProviders store={store}>
      <Screens of={{ RecentlyViewed }} />
    </TestProviders>,
  );
  expect(await screen.findByText(I18n.t('goodsCard.outOfStock'))).toBeVisible();
});
