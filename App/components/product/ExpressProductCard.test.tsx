import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { recorder } from '@/platform/recorder';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { Screens } from '../../../tests/Screens';
import { ExpressProductCard } from './ExpressProductCard';

const config = { setShowModal: vi.fn(), setItemCode: vi.fn() };
const tea = {
  code: 'BP_101',
  name: 'Green Tea',
  zuduFirstMultiBuyDatas: [{ totalDiscountedPrice: { value: 35 }, quantity: 2 }],
  promotionTags: [{ name: 'New' }, { name: 'Local' }],
};
const Listing = () => <ExpressProductCard data={tea} index={2} config={config} />;

function open(cartUsage: string) {
  store.dispatch(CartActions.setCurrentCart({ code: 'C1', cartUsage }));
  render(
    <Provider store={store}>
      <Screens of={{ ProductListing: Listing, ProductDetail: null }} />
    </Provider>,
  );
}

it.each([
  ['EXPRESS', 0],
  ['STANDARD', 1],
])('shows the heart only in the usual shop: %s', (cartUsage, hearts) => {
  open(cartUsage);
  expect(screen.queryAllByRole('button', { name: /wishlist|list/i, hidden: true })).toHaveLength(hearts);
});

it.each([
  [false, 'Green Tea, $35 / 2 pcs'],
  [true, 'Green Tea, $35 / 2 pcs, New'],
])('shows a second offer if the shop wants that: %s', (SHOW_MULTI_PROMOTION_TAG, label) => {
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { SHOW_MULTI_PROMOTION_TAG } }));
  open('EXPRESS');
  expect(screen.getByRole('link', { hidden: true })).toHaveAccessibleName(label);
  expect(screen.queryAllByText('New')).toHaveLength(Number(SHOW_MULTI_PROMOTION_TAG));
});

it('opens its product without crediting one of the usual lists', () => {
  void FirebaseAnalytics.setCollectionEnabled(true);
  open('EXPRESS');
  recorder.clear();
  fireEvent.click(screen.getByRole('link', { hidden: true }));
  expect(NavigationService.navigationRef.getCurrentRoute()?.params).toMatchObject({ itemCode: '101' });
  expect(recorder.list('Firebase Analytics')).toEqual([]);
});
