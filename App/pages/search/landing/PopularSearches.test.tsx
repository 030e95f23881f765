/*
 * Checks that PopularSearches follows the message catalogue: it is mounted with an empty list,
 * then the title is dispatched to the shared store, and the heading must appear without a new
 * render call.
 */
import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it } from 'vitest';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { PopularSearches } from './PopularSearches';

it('shows the shop’s own title, even if that arrives after the list', () => {
  render(
    <Provider store={store}>
      <PopularSearches keywords={[]} onPress={() => undefined} />
    </Provider>,
  );
  const messages = [{ messageCode: 'SEARCH_TITLE_TOP_KEY_KEYWORD', message: 'Top 10 searches' }];
  act(() => void store.dispatch(BaseActions.setAppMessage(messages)));
  expect(screen.getByText('Top 10 searches')).toBeTruthy();
});
