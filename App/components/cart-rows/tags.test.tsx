import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it } from 'vitest';
import { setAppStore } from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import { formatFromNow } from '@/utils/dates/clock';
import { OneHourEarliestTag } from './tags';

it.each([
  ['today', 0, 'Ready in an hour'],
  ['tomorrow', 1, 'Collect tomorrow'],
])('shows when a product is ready at a store whose first pick-up day is %s', (_, days, text) => {
  const { store } = createAppStore(reducers, function* () {}, []);
  setAppStore(store);
  store.dispatch(CartActions.setTimeslotList([{ key: formatFromNow(days, 'days', 'YYYY-MM-DD') }]));
  render(
    <Provider store={store}>
      <OneHourEarliestTag />
    </Provider>,
  );
  expect(screen.getByText(text)).toBeVisible();
});
