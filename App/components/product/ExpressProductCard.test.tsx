import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { recorder } from '@/platform/recorder';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import { store } from '@/store';
import CartActions from '@/store/cart/slice';
import { Screens } from '../../../tests/Screens';
import { ExpressProductCard } from './ExpressProductCard';

const config = { setShowModal: vi.fn(), setItemCode: vi.fn() };
const Listing = () => <ExpressProductCard data={{ code: 'BP_101', name: 'Green Tea' }} index={2} config={config} />;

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

it('opens its product without crediting one of the usual lists', () => {
  void FirebaseAnalytics.setCollectionEnabled(true);
  open('EXPRESS');
  recorder.clear();
  fireEvent.click(screen.getByRole('link', { hidden: true }));
  expect(NavigationService.navigationRef.getCurrentRoute()?.params).toMatchObject({ itemCode: '101' });
  expect(recorder.list('Firebase Analytics')).toEqual([]);
});
