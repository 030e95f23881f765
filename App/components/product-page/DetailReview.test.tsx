/*
 * Renders the review section inside a real navigator and store, then checks its texts and the
 * screens that its buttons open. `Opened` takes the place of the target screens and records the
 * name and params it was opened with. The last test covers the tab header of the product page on
 * its own, without navigator or store.
 */
import { useRoute } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { store } from '@/store';
import { continueAfterLogin, type LoginScreenParams } from '@/store/account/continueAfterLogin';
import BaseActions from '@/store/base/slice';
import { TestIds } from '@/utils/testIds';
import { Screens } from '../../../tests/Screens';
import DetailReview from './DetailReview';
import { TapSectionHeader } from './TapSectionHeader';

/**
 * Covers the edge cases by index: the second review has no alias, and only the first has a reply,
 * because its index 0 is falsy.
 */
const reviews = ['Ming', undefined, 'Fong'].map((alias, id) => ({
  id: String(id),
  alias,
  rating: 4,
  comment: `Comment ${id}`,
  date: '2026-03-01T20:00:00Z',
  replies: id ? [] : [{ reply: 'Thank you', creationTime: '2026-03-03T02:00:00Z' }],
}));
const host = { route: { params: { itemCode: 'BP_1' } } };
const opened = vi.fn();
/**
 * Records while it is drawn, so tests look at the last call: a screen may be drawn more than once.
 */
function Opened() {
  const { name, params } = useRoute();
  opened(name, params);
  return null;
}
function open(props: ComponentProps<typeof DetailReview>) {
  const Page = () => <DetailReview data={host} {...props} />;
  render(
    <Provider store={store}>
      <Screens of={{ ProductDetail: Page, ProductReview: Opened, ProductAddReview: Opened, Login: Opened }} />
    </Provider>,
  );
}

it("shows the newest reviews with the shop's replies, and links to all of them", () => {
  open({ reviewsData: reviews, averageRating: 4.66, totalNumOfReview: 40 });
  // 4.66 is rounded to one decimal.
  screen.getByText('4.7');
  screen.getByText('*****');
  screen.getByText('Thank you');
  // The reviews were written at 20:00 UTC on 1 March but show 2 March, so dates are given in a
  // local time ahead of UTC. Two matches mean two cards; the reply falls on 3 March and does not
  // count.
  expect(screen.getAllByText('02/03/2026').length).toBe(2);
  expect(screen.queryByText('Comment 2')).toBeNull();
  fireEvent.click(screen.getByText('See all (40)'));
  expect(opened).toHaveBeenLastCalledWith(
    'ProductReview',
    expect.objectContaining({ itemCode: 'BP_1', data: host, totalNumOfReview: 40 }),
  );
});

it('lets members write the first review, and asks guests to log in before that', () => {
  store.dispatch(BaseActions.setIsLogin(false));
  open({});
  // Without reviews there is no average, not even a zero.
  expect(screen.queryByText('0.0')).toBeNull();
  fireEvent.click(screen.getByTestId(TestIds.txtAddReview));
  const [name, login] = opened.mock.lastCall as [string, LoginScreenParams];
  expect([name, login]).toEqual(['Login', expect.objectContaining({ page: 'pdpBrand', itemCode: 'BP_1' })]);
  // Plays the part of the login screen: the store learns of the login, then the params that screen
  // received are enough to go on to the review form.
  act(() => {
    store.dispatch(BaseActions.setIsLogin(true));
    continueAfterLogin(login);
  });
  expect(opened).toHaveBeenLastCalledWith(
    'ProductAddReview',
    expect.objectContaining({ itemCode: 'BP_1', data: host }),
  );
});

it('passes the position of a section when its tab is pressed', () => {
  const press = vi.fn();
  const tabs = [
    { name: 'Details', index: 700 },
    { name: 'Bought together', index: 2600 },
    { name: 'A name that is much too long for one tab', index: 3000 },
  ];
  render(<TapSectionHeader tabIndex={tabs} activeIndex={1} onTabPress={press} />);
  for (const tab of screen.getAllByRole('tab')) fireEvent.click(tab);
  expect(press.mock.calls).toEqual([
    [0, 700],
    [1, 2000],
    [2, 3000],
  ]);
  // The clicks above do not move the selection, since `activeIndex` alone decides it and stays 1.
  expect(screen.getByRole('tab', { selected: true })).toHaveTextContent('Bought together');
  screen.getByText('A name that is much too long for...');
});
