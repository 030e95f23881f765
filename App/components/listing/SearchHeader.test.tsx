import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { makeMutable } from 'react-native-reanimated';
import { expect, it } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { store } from '@/store';
import SearchActions from '@/store/search/slice';
import { BareStack } from '../../../tests/BareStack';
import { TestProviders } from '../../../tests/TestProviders';
import { SearchHeader } from './SearchHeader';

const Elsewhere = () => null;
const open = (props: ComponentProps<typeof SearchHeader>) =>
  render(
    <TestProviders store={store}>
      <NavigationContainer
        ref={NavigationService.navigationRef}
        initialState={{ index: 1, routes: [{ name: 'Cart' }, { name: 'ProductListing' }] }}
      >
        <BareStack.Navigator>
          <BareStack.Screen name="Cart" component={Elsewhere} />
          <BareStack.Screen name="ProductListing">{() => <SearchHeader {...props} />}</BareStack.Screen>
          <BareStack.Screen name="Search" component={Elsewhere} />
        </BareStack.Navigator>
      </NavigationContainer>
    </TestProviders>,
  );
const route = () => NavigationService.navigationRef.getCurrentRoute();

const cellar = { storeName: 'Cellar', storeCode: 'S1', categoryCode: '08' };
const within = {
  cameFrom: 'flagShipStore',
  name: 'Cellar',
  code: 'S1',
  categoryCode: '08',
  placeHolder: 'Search in Cellar',
};
it.each([
  ['the shop', { iconOnly: true }, undefined],
  ['the shop, from a box', {}, undefined],
  ['one store', { iconOnly: true, ...cellar }, within],
])('searches %s', (_, props, params) => {
  open(props);
  fireEvent.click(screen.getByRole('button', { name: 'Search' }));
  expect(route()).toMatchObject({ name: 'Search', params });
});

it('shows popular searches in its box, unless the screen has its own keywords', () => {
  store.dispatch(SearchActions.getHotKeywordsSuccess({ hotKeywords: ['Mooncakes'], hotKeywordComponents: [] }));
  open({});
  expect(screen.getByText('Mooncakes')).toBeInTheDocument();
  open({ keywords: 'Tea' });
  expect(screen.getByText('Tea')).toBeInTheDocument();
});

it('goes back first, and then notifies the screen', () => {
  const calls: unknown[] = [];
  open({ setTotalCheckedCount: (count) => calls.push(count, route()?.name), onBack: () => calls.push('back') });
  fireEvent.click(screen.getByTestId('btnProductingListingGoBack'));
  expect(calls).toEqual([0, 'Cart', 'back']);
});

it.each([
  [{ name: 'Wine' }, ['Wine']],
  [{ name: 'Wine', showCategoryBar: true }, ['Wine', 'Wine']],
  [
    { name: 'Wine', showCategoryBar: true, comeFrom: 'ProductDetail', description: 'Two for one' },
    ['Wine', 'Two for one'],
  ],
  [{ showCategoryBar: true, comeFrom: 'ProductDetail', description: 'Two for one' }, []],
])('with %o shows %j', (props, texts) => {
  open({ iconOnly: true, ...props });
  expect(screen.queryAllByText(/Wine|Two/).map(({ textContent }) => textContent)).toEqual(texts);
});

it('wraps a long name until scrolling has hidden it once', async () => {
  const anim = makeMutable(0);
  open({ iconOnly: true, name: 'Fruit & Vegetables', showCategoryBar: true, level: 0, anim });
  // A single line does not wrap.
  const space = () => getComputedStyle(screen.getAllByText('Fruit & Vegetables')[1]!).whiteSpace;
  expect(space()).toBe('pre-wrap');
  for (const progress of [1, 0]) {
    anim.value = progress;
    await waitFor(() => expect(space()).toBe('nowrap'));
  }
});
