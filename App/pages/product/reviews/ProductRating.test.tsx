/*
 * Tests the rating page against a small server that is simulated inside the store's dispatch. The
 * spy answers the two rating actions from the map of bought products and passes other actions on
 * to the real store. It answers synchronously, so the tests can check the screen right after an
 * event. The map, the recorded requests and the refusal are shared by the tests and reset before
 * each one.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { Popup } from '@/components/popup/Popup';
import type { RatingPage } from '@/services/product/pageRecords';
import BaseActions from '@/store/base/slice';
import type { RatingListQuery, RatingPost } from '@/store/product/reviewSlice';
import { TestIds } from '@/utils/testIds';
import { App, store } from '../../../../tests/app';
import { Screens } from '../../../../tests/Screens';
import ProductRating from './ProductRating';

/** The mocked server's data: the products that the member has bought, and whether each is rated. */
const bought = new Map<string, boolean>();
const lists: RatingListQuery[] = [];
const posts: RatingPost[] = [];
/**
 * The message with which the server rejects a rating. While it is empty, ratings are accepted.
 */
let refusal = '';

/**
 * The parts of both rating actions that the simulated server reads, merged into one type.
 */
interface Asked {
  type: string;
  payload: RatingListQuery & RatingPost;
  onSuccess: (page?: RatingPage) => void;
  onFailure: (message: string) => void;
}
/**
 * Taken before the spy replaces it. Calling store.dispatch inside the mock would run the mock
 * again without end.
 */
const dispatch = store.dispatch;
vi.spyOn(store, 'dispatch').mockImplementation((action) => {
  const { type, payload, onSuccess, onFailure } = action as unknown as Asked;
  if (type === 'GET_PRODUCT_RATING_LIST') {
    lists.push(payload);
    const all = [...bought].filter(([, isRated]) => isRated === payload.isReviewed).map(([name]) => name);
    // With three products and a page size of 2, page 0 starts at 0 and has a next page, since 3 >
    // 2. Page 1 starts at 2 and has none, since 3 is not above 4.
    const from = payload.page * payload.pageSize;
    const reviews = all
      .slice(from, from + payload.pageSize)
      .map((name) => ({ orderId: 'O1', product: { code: name, name } }));
    onSuccess({ reviews, pagination: { totalCount: all.length, hasNext: all.length > from + payload.pageSize } });
  } else if (type === 'POST_PRODUCT_RATING_LIST') {
    posts.push(payload);
    if (refusal) onFailure(refusal);
    else {
      // Setting an existing key keeps its place in the map, so the order of the products is
      // stable.
      for (const { productCode } of payload.data.reviews) bought.set(productCode, true);
      onSuccess();
    }
  } else dispatch(action);
  return action;
});

const open = () =>
  render(
    <App>
      <Screens of={{ ProductRating }} />
    </App>,
  );
/**
 * Keeps just the digits of a tab's text, which leaves its count.
 */
const counts = () => screen.getAllByRole('tab').map(({ textContent }) => textContent?.replace(/\D/g, ''));
/**
 * The names of the radio buttons begin with the stars and end with the product, as in '2 stars,
 * Tea'. The first match belongs to the first card, which is Tea.
 */
const rate = (stars: string) => fireEvent.click(screen.getAllByRole('radio', { name: new RegExp(`^${stars}`) })[0]!);
const submit = () => fireEvent.click(screen.getByTestId(TestIds.btnProductratingRatingcardTouchableOpacity4));

beforeEach(() => {
  bought.clear();
  for (const name of ['Tea', 'Rice', 'Soap']) bought.set(name, false);
  // Empties the arrays in place, because the mock keeps pushing to these same ones.
  lists.length = posts.length = 0;
  refusal = '';
  // Reaches the real store through the spy. The guest test logs out, so the login has to be
  // restored.
  store.dispatch(BaseActions.setIsLogin(true));
});

it('lets a member rate a purchased product, and lists it among the rated ones', () => {
  open();
  expect(counts()).toEqual(['3', '0']);
  // The comment field appears only after stars have been chosen.
  expect(screen.queryByRole('textbox')).toBeNull();
  rate('4 stars');
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'Fresh' } });
  submit();
  expect(posts).toEqual([
    {
      orderId: 'O1',
      data: {
        reviews: [{ productCode: 'Tea', rating: 4, comment: 'Fresh', alias: '', headline: '', isShowMyName: false }],
      },
    },
  ]);
  screen.getByText('Thank you for your review!');
  expect(counts()).toEqual(['2', '1']);
  fireEvent.click(screen.getByRole('tab', { name: /Rated/ }));
  screen.getByText('Tea');
});

it('shows why a rating was rejected, and keeps it', () => {
  const alert = vi.spyOn(Popup, 'Alert').mockReturnValue(undefined);
  refusal = 'Please write a little more.';
  open();
  rate('2 stars');
  submit();
  // An untouched comment is left out of the request, not sent as an empty string.
  expect(posts[0]?.data.reviews[0]).not.toHaveProperty('comment');
  expect(alert).toHaveBeenCalledOnce();
  // The query fails unless exactly one button is checked, so this also shows that no other card
  // was changed.
  expect(screen.getByRole('radio', { checked: true })).toHaveAccessibleName('2 stars, Tea');
});

it('loads nothing for a guest, and everything after the login', () => {
  store.dispatch(BaseActions.setIsLogin(false));
  open();
  expect(lists).toEqual([]);
  // The void discards the returned action, so act gets a callback without a result. It runs the
  // page's effects before the next check.
  act(() => void store.dispatch(BaseActions.setIsLogin(true)));
  expect(lists.map(({ isReviewed }) => isReviewed)).toEqual([true, false]);
  screen.getByText('Tea');
});
