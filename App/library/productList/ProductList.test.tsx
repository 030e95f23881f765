import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { createRef, useSyncExternalStore } from 'react';
import { Pressable, Text } from 'react-native';
import { Provider } from 'react-redux';
import { expect, it } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { getProductListBaseSetting } from '@/services/product/searchClient';
import { store } from '@/store';
import { createObservable } from '@/utils/createObservable';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { FilterSortViewStyle, ProductSourceType } from './enums';
import { ProductList, type ProductListHandle } from './ProductList';
import type { FilterSortBarProps, ProductCardProps, ProductListProps, SortPopupProps } from './types';

const shop = openSandbox();
const list = createRef<ProductListHandle>();

const Card = ({ data, config }: ProductCardProps<string>) => <Text testID="card">{`${config} ${data.code}`}</Text>;
/**
 * The label names the sort that the latest response marks as selected, so waiting for a new label
 * means waiting for the sorted response.
 */
const Bar = ({ onSortBtnClick, apiData }: FilterSortBarProps) => (
  <Pressable onPress={() => onSortBtnClick(true)}>
    <Text>{`by ${apiData?.sorts?.find(({ selected }) => selected)?.code}`}</Text>
  </Pressable>
);
/**
 * Applying a sort leaves the popup open, so the press also cancels it, as a real popup would have
 * to.
 */
const Orders = ({ sortData = [], onApplyBtnClick, onCancelBtnClick }: SortPopupProps) =>
  sortData.map(({ code }, index) => (
    <Pressable
      key={code}
      onPress={() => {
        onApplyBtnClick(index);
        onCancelBtnClick();
      }}
    >
      <Text>{code}</Text>
    </Pressable>
  ));

/**
 * `props` come last and so replace the defaults, including the source. `Page` is created once per
 * call, which keeps its identity stable while the screens render again.
 */
function open(props: Partial<ProductListProps<string>>) {
  const Page = () => (
    <ProductList
      ref={list}
      {...getProductListBaseSetting()}
      source={{ type: ProductSourceType.rawQuery, data: '::category:03010000' }}
      apiPageSize={10}
      ProductComponent={Card}
      productCustomConfig="card"
      {...props}
    />
  );
  return render(
    <Provider store={store}>
      <Screens of={{ ProductListing: Page }} />
    </Provider>,
  );
}
const cards = () => screen.queryAllByTestId('card').map(({ textContent }) => textContent);

it('shows products with a sort bar, and sorts them', async () => {
  open({
    contentHeader: <Text>Dairy</Text>,
    setFilterSortView: {
      type: FilterSortViewStyle.inContentHeaderBottom,
      sortKey: 'sort',
      FilterSortTopBarComponent: Bar,
      SortPopupComponent: Orders,
    },
    loadingComponent: { LoadingComponent: () => <Text>Wait</Text> },
  });
  // `isCoverProductList` is not set, so the loading component replaces the whole list, header
  // included.
  expect(screen.getByText('Wait')).toBeTruthy();
  expect(screen.queryByText('Dairy')).toBeNull();
  await waitFor(() => expect(cards().length).toBeGreaterThan(3));
  const before = cards();
  expect(screen.queryByText('Wait')).toBeNull();
  expect(screen.getByText('Dairy')).toBeTruthy();

  fireEvent.click(screen.getByText(/^by /));
  fireEvent.click(screen.getByText('price-desc'));
  await screen.findByText('by price-desc');
  expect(cards()).not.toEqual(before);
  // The order that was not chosen is gone too, which shows that the popup has closed.
  expect(screen.queryByText('price-asc')).toBeNull();
});

it('offers a retry when loading fails, and a notice when nothing is found', async () => {
  shop.failure = 'status=500&path=/products/search';
  open({
    renderFailure: (retry) => (
      <Pressable onPress={retry}>
        <Text>Again</Text>
      </Pressable>
    ),
    APINoDataComponent: <Text>Nothing found</Text>,
  });
  const retryButton = await screen.findByText('Again');
  // A failed request must not pass for an empty result, although both leave the list without
  // products.
  expect(screen.queryByText('Nothing found')).toBeNull();
  shop.failure = '';
  fireEvent.click(retryButton);
  await waitFor(() => expect(cards().length).toBeGreaterThan(3));
  expect(screen.queryByText('Again')).toBeNull();
  // The handle is called from outside React's events, so `act` is needed to apply the state
  // changes.
  act(() => list.current?.onCallValueQuery({ query: 'no such thing' }));
  expect(await screen.findByText('Nothing found')).toBeTruthy();
});

// An array needs no request, so the cards are there right after rendering and nothing is awaited.
it('shows products from an array in evenly spaced rows, without a sort bar', () => {
  const data = ['a', 'b', 'c', 'd', 'e', 'f', 'g'].map((code) => ({ code }));
  open({
    source: { type: ProductSourceType.rawProductArrayData, data },
    scrollViewMode: true,
    itemTopBottomSpacing: 8,
    setFilterSortView: { type: FilterSortViewStyle.onTop, FilterSortTopBarComponent: Bar },
  });
  expect(cards()).toEqual(data.map(({ code }) => `card ${code}`));
  // The spacing is on the parent of the card. A margin that is not set parses to `NaN` and counts
  // as 0.
  const margins = screen.getAllByTestId('card').map(({ parentElement }) => {
    const { marginTop, marginBottom } = getComputedStyle(parentElement ?? document.body);
    return [marginTop, marginBottom].map((margin) => Number.parseInt(margin, 10) || 0);
  });
  // Seven products in two columns make four rows, and the even places are their left cells: a, c,
  // e and g. The spacing of 8 is split into 4 below one row and 4 above the next, with none at the
  // outer edges.
  expect(margins.filter((_, place) => place % 2 === 0)).toEqual([
    [0, 4],
    [4, 4],
    [4, 4],
    [4, 0],
  ]);
  expect(screen.queryByText(/^by /)).toBeNull();
});

it('survives becoming shorter behind another screen', async () => {
  // Kept outside React, so that the test can change the columns while the page is covered.
  const columns = createObservable(1);
  const data = ['a', 'b', 'c', 'd'].map((code) => ({ code }));
  const Page = () => (
    <ProductList
      source={{ type: ProductSourceType.rawProductArrayData, data }}
      itemDisplayType={{ columns: useSyncExternalStore(columns.subscribe, columns.get) }}
      ProductComponent={Card}
      productCustomConfig="card"
    />
  );
  render(
    <Provider store={store}>
      <Screens of={{ ProductListing: Page, ProductDetail: null }} />
    </Provider>,
  );
  await waitFor(() => expect(cards().length).toBeGreaterThan(2));
  // Four rows of one product shrink to a single row of four while the list is covered, so it may
  // be asked for rows that no longer exist.
  act(() => NavigationService.push('ProductDetail', { itemCode: 'a' }));
  // The window has become wider.
  act(() => columns.set(4));
  act(() => NavigationService.goBack());
  await waitFor(() => expect(cards()).toEqual(['card a', 'card b', 'card c', 'card d']));
});
