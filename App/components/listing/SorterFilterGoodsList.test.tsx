import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, screen } from '@testing-library/react';
import { useEffect } from 'react';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { store } from '@/store';
import { BareStack } from '../../../tests/BareStack';
import { pass, renderUnderOverlays } from '../../../tests/overlays';
import { SorterFilterGoodsList, type FilterPaneProps, type SorterFilterGoodsListProps } from './SorterFilterGoodsList';

const goodsList = Array.from({ length: 6 }, (_, code) => ({ code: `BP_${code}`, name: `Tea ${code}` }));
const goodsListResponse = {
  products: goodsList,
  pagination: { totalResults: 60 },
  currentQuery: { query: { value: ':bestSeller:category:04' } },
  facets: [{ code: 'masterBrandName', values: [{ selected: true }, { selected: true }] }],
};

const open = (props: SorterFilterGoodsListProps) =>
  renderUnderOverlays(
    <Provider store={store}>
      <NavigationContainer>
        <BareStack.Navigator>
          <BareStack.Screen name="Search">
            {() => <SorterFilterGoodsList showSortModal {...{ goodsList, goodsListResponse }} {...props} />}
          </BareStack.Screen>
        </BareStack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
async function choose(name: string) {
  fireEvent.click(screen.getAllByTestId('btnSorting')[0]!);
  await pass(0);
  fireEvent.click(screen.getByRole('radio', { name }));
  await pass(400);
}

it('reports each chosen sort once, with the search that it is for', async () => {
  const onChangeSorterFilter = vi.fn();
  open({ subCategoryCode: '04', onChangeSorterFilter });
  await choose('Price: low to high');
  const search = { query: ':bestSeller:category:04', categoryCode: '04' };
  expect(onChangeSorterFilter.mock.calls).toEqual([[{ ...search, sortType: 'price-asc', sort: 'price-asc' }]]);
  expect(screen.getAllByTestId('btnSorting')[0]).toHaveTextContent('Price: low to high');
  expect(screen.queryByRole('radiogroup')).toBeNull();
});

it('reports the first choice where no sort was marked, and marks the host’s own sort of a search', async () => {
  const onChangeSorterFilter = vi.fn();
  open({ cameFrom: 'search', noInitSortType: true, onChangeSorterFilter });
  await choose('Best match');
  expect(onChangeSorterFilter).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ sort: 'mostRelevant' }));
  open({ cameFrom: 'search', keywordRedirectUrl: '', filterData: { sortType: 'topRated' } });
  expect(screen.getAllByTestId('btnSorting').at(-1)).toHaveTextContent('Best rated');
});

it('can be narrowed where there is a pane for that', async () => {
  const show = vi.fn();
  function Pane({ _ref }: FilterPaneProps) {
    useEffect(() => _ref({ show }), [_ref]);
    return null;
  }
  open({ goodListCurrentCode: 'tea' });
  expect(screen.queryByTestId('btnFilter')).toBeNull();
  open({ goodListCurrentCode: 'tea', FilterPane: Pane });
  await pass(0);
  fireEvent.click(screen.getAllByRole('button', { name: 'Filter 2' })[0]!);
  expect(show).toHaveBeenCalledExactlyOnceWith(goodsListResponse, undefined, 'tea');
});
