import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { store } from '@/store';
import CartActions from '@/store/cart/slice';
import { Screens } from '../../../tests/Screens';
import { ExpressProductCard } from './ExpressProductCard';

const config = { setShowModal: vi.fn(), setItemCode: vi.fn() };
const Listing = () => <ExpressProductCard data={{ code: 'BP_101', name: 'Green Tea' }} index={2} config={config} />;

it.each([
  ['EXPRESS', 0],
  ['STANDARD', 1],
])('shows the heart only in the usual shop: %s', (cartUsage, hearts) => {
  store.dispatch(CartActions.setCurrentCart({ code: 'C1', cartUsage }));
  render(
    <Provider store={store}>
      <Screens of={{ ProductListing: Listing }} />
    </Provider>,
  );
  expect(screen.queryAllByRole('button', { name: /wishlist|list/i, hidden: true })).toHaveLength(hearts);
});
