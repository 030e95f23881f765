/*
 * Drives an endless product list through its rendered module and plays the part of both the server
 * and the page. Load actions are picked out of the recorded dispatches and answered by calling
 * their own callbacks, so each test decides when an answer arrives and in what order. Scrolling is
 * simulated by handing a visible range to the listeners that were registered through
 * PageScrollContext. Requests are addressed by their position in the record, which is why the
 * store is reset before each test.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, it } from 'vitest';
import { PageScrollContext, type VisibleRange } from '@/components/home/PageScrollContext';
import type { Pagination } from '@/services/product/records';
import { SearchTypes, type default as SearchActions } from '@/store/search/slice';
import {
  dispatchedActions,
  setDistrict,
  resetTestStore,
  product,
  flushPromises,
  renderModule,
} from '../../../tests/modulePage';

type Load = ReturnType<typeof SearchActions.multiSearchVerticalProductList>;
/**
 * Filters the record anew at each call, so an index such as loads()[1] stays valid while later
 * requests are added behind it.
 */
const loads = () =>
  dispatchedActions.filter(({ type }) => type === SearchTypes.MULTI_SEARCH_VERTICAL_PRODUCT_LIST) as Load[];
/**
 * The name is the part of the label before the first comma, so "a, $9.00" yields "a". The order is
 * that of the document.
 */
const cards = () =>
  screen.queryAllByLabelText(/, \$9.00/).map((card) => card.getAttribute('aria-label')?.split(',')[0]);
const paging = (currentPage: number, totalResults: number): Pagination => ({ currentPage, totalResults, pageSize: 10 });

const listeners = new Set<(stretch: VisibleRange) => void>();
/**
 * Returns the unsubscribe function. The void keeps the boolean result of delete out of it.
 */
const listen = (listener: (stretch: VisibleRange) => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};
/**
 * The window is always 600 high. By default it shows 0 to 600 of a page of 900, so 300 remain
 * below it.
 */
const scroll = (from = 0, height = 900) =>
  act(() => listeners.forEach((listener) => listener({ from, to: from + 600, height })));
const list = (activeIndex = 0) =>
  renderModule(
    {
      id: 'verticalProductModule',
      config: { itemList: [{ productCodes: ['a'], categoryCodes: ['bestSeller'] }, { categoryCodes: ['02'] }] },
    },
    { activeIndex },
    (page) => <PageScrollContext value={listen}>{page}</PageScrollContext>,
  );
/**
 * Does nothing if the request was never made, so a missing request shows up in the expectation
 * that follows.
 */
const answer = (load: Load | undefined, names: string[], paginations: Record<string, Pagination>) =>
  act(() => load?.onSuccess?.({ goodsList: names.map((name) => product(name)), paginations }));

beforeEach(() => {
  resetTestStore();
  setDistrict('EAST');
});

it('shows each product once, until there are no more', async () => {
  await list();
  expect(loads()[0]?.categoryCodesInfo?.query).toContain(':category:bestSeller');
  // The first request is still unanswered, so scrolling must not add a second one.
  scroll();
  expect(loads()).toHaveLength(1);
  answer(loads()[0], ['a', 'b'], { productCodes: paging(0, 12), categoryCodes: paging(0, 12) });
  // Two scrolls in a row must lead to one request, as the second finds the first still pending.
  scroll();
  scroll();
  expect(loads()).toHaveLength(2);
  // All named products have loaded, so only the next page of the category is requested.
  answer(loads()[1], ['c'], { categoryCodes: paging(1, 12) });
  scroll();
  expect(loads()[2]?.productCodesInfo?.paging).toEqual(paging(0, 12));
  answer(loads()[2], [], {});
  scroll();
  expect([cards(), loads().length]).toEqual([['a', 'b', 'c'], 3]);
});

it('never shows the products of another tab or delivery place, and can retry after a failure', async () => {
  const { redraw } = await list();
  await redraw({ activeIndex: 1 });
  // This answers the first tab after the second one was opened, so its product must not appear.
  answer(loads()[0], ['first'], { productCodes: paging(0, 1) });
  expect(cards()).toEqual([]);
  act(() => loads()[1]?.onFailure?.());
  fireEvent.click(screen.getByTestId('btnCategoryComponentsNeterrorbuttonTouchableOpacity1'));
  answer(loads()[2], ['second'], { categoryCodes: paging(0, 1) });
  expect(cards()).toEqual(['second']);
  // Another district empties the list at once and makes the fourth request, loads()[3].
  setDistrict('WEST');
  expect(cards()).toEqual([]);
  answer(loads()[3], [], { categoryCodes: paging(0, 0) });
  expect(screen.getByTestId('txtEmpty')).toBeVisible();
});

it('does not repeat a failed request until the shopper presses the button', async () => {
  await list();
  act(() => loads()[0]?.onFailure?.());
  scroll();
  expect(loads()).toHaveLength(1);
  fireEvent.click(screen.getByTestId('btnCategoryComponentsNeterrorbuttonTouchableOpacity1'));
  expect(loads()).toHaveLength(2);
});

it('renders only nearby products, and keeps the space of the others', async () => {
  const { container } = await list();
  const names = Array.from({ length: 60 }, (_, index) => `p${index}`);
  answer(loads()[0], names, { productCodes: paging(0, 60) });
  await flushPromises();
  expect(cards()).toEqual(names);

  // Here, a block of two lines with two products each is 300 high.
  await waitFor(() => {
    // The scroll is repeated until it takes effect, because a block can only be given up once its
    // height has been measured.
    scroll(3000, 4500);
    expect(cards()).toEqual(names.slice(16));
  });
  expect(container.querySelectorAll('[style*="height: 300px"]')).toHaveLength(4);
  scroll(2100, 4500);
  expect(cards()).toEqual(names.slice(8));
  scroll(0, 4500);
  expect(cards()).toEqual(names.slice(0, 32));
});
