import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, it, vi } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import { setLinkRouter } from '@/navigation/links/DeepLinkRouter';
import { GoodsApi } from '@/services/product/GoodsApi';
import { store } from '@/store';
import { BareStack } from '../../../tests/BareStack';
import { advanceTime, renderUnderOverlays } from '../../../tests/overlays';
import { SorterFilterGoodsList, type SorterFilterGoodsListProps } from './SorterFilterGoodsList';

const goodsList = Array.from({ length: 6 }, (_, code) => ({ code: `BP_${code}`, name: `Tea ${code}` }));
const goodsListResponse = {
  products: goodsList,
  pagination: { totalResults: 60 },
  currentQuery: { query: { value: ':bestSeller:category:04' } },
  facets: [{ code: 'masterBrandName', values: [{ selected: true }, { selected: true }] }],
};

afterEach(() => void vi.restoreAllMocks());

const page = (props: SorterFilterGoodsListProps) => (
  <Provider store={store}>
    <NavigationContainer>
      <BareStack.Navigator>
        <BareStack.Screen name="Search">
          {() => <SorterFilterGoodsList showSortModal {...{ goodsList, goodsListResponse }} {...props} />}
        </BareStack.Screen>
      </BareStack.Navigator>
    </NavigationContainer>
  </Provider>
);
const open = (props: SorterFilterGoodsListProps) => renderUnderOverlays(page(props));
async function choose(name: string) {
  fireEvent.click(screen.getAllByTestId('btnSorting')[0]!);
  await advanceTime(0);
  fireEvent.click(screen.getByRole('radio', { name }));
  await advanceTime(400);
}

it('reports each chosen sort order once, with the current query', async () => {
  const onChangeSorterFilter = vi.fn();
  open({ subCategoryCode: '04', onChangeSorterFilter });
  await choose('Price: low to high');
  const search = { query: ':bestSeller:category:04', categoryCode: '04' };
  expect(onChangeSorterFilter.mock.calls).toEqual([[{ ...search, sortType: 'price-asc', sort: 'price-asc' }]]);
  expect(screen.getAllByTestId('btnSorting')[0]).toHaveTextContent('Price: low to high');
  expect(screen.queryByRole('radiogroup')).toBeNull();
});

it('reports the first choice if none was preselected, and shows the sort order passed by its host', async () => {
  const onChangeSorterFilter = vi.fn();
  open({ cameFrom: 'search', noInitSortType: true, onChangeSorterFilter });
  await choose('Best match');
  expect(onChangeSorterFilter).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ sort: 'mostRelevant' }));
  open({ cameFrom: 'search', keywordRedirectUrl: '', filterData: { sortType: 'topRated' } });
  expect(screen.getAllByTestId('btnSorting').at(-1)).toHaveTextContent('Best rated');
  const inStore = { cameFrom: 'flagShipStore', filterType: 'search' };
  open({ ...inStore, keywordRedirectUrl: '', filterData: { sortType: 'mostRelevant' } });
  expect(screen.getAllByTestId('btnSorting').at(-1)).toHaveTextContent('Best match');
});

it('applies the ticked filters, and keeps its pages if none was ticked', async () => {
  const onApply = vi.fn();
  const tick = (code: string, selected: boolean, count: number) => ({
    code,
    name: code,
    count,
    selected,
    query: { query: { value: `:bestSeller:masterBrandName:${code}` } },
  });
  const brands = (...selected: string[]) => ({
    ...goodsListResponse,
    facets: [
      {
        code: 'masterBrandName',
        name: 'Brand',
        values: ['Oolong', 'Sencha'].map((code) => tick(code, selected.includes(code), 3)),
      },
    ],
  });
  const answers = [brands('Oolong'), brands('Oolong', 'Sencha')];
  const search = vi
    .spyOn(GoodsApi, 'getFilterGoodsList')
    .mockImplementation(async () => ({ success: true, data: answers.shift() }));
  open({ goodsListResponse: brands(), onApply });
  await advanceTime(0);
  const start = async () => {
    fireEvent.click(screen.getAllByTestId('btnFilter')[0]!);
    await advanceTime(0);
  };
  const apply = async () => {
    fireEvent.click(screen.getByTestId('btnCancelReset'));
    await advanceTime(0);
    await advanceTime(400);
  };
  await start();
  await apply();
  expect([search.mock.calls, onApply.mock.calls]).toEqual([[], []]);

  await start();
  for (const name of ['Oolong (3)', 'Sencha (3)']) fireEvent.click(screen.getByRole('checkbox', { name }));
  expect(screen.getAllByRole('checkbox', { checked: true })).toHaveLength(2);
  await apply();
  expect(onApply).toHaveBeenCalledExactlyOnceWith(brands('Oolong', 'Sencha'));
  expect(screen.queryByRole('checkbox')).toBeNull();
});

it('opens the filter once products have loaded, if it was tapped before', async () => {
  const { redraw } = open({ goodsList: undefined, goodsListResponse: undefined });
  await advanceTime(0);
  fireEvent.click(screen.getByTestId('btnFilter'));
  await advanceTime(0);
  expect(screen.queryByRole('dialog')).toBeNull();
  redraw(page({}));
  await advanceTime(0);
  expect(screen.getByRole('dialog')).toHaveTextContent('Matching products: 60');
});

it('offers to change a filter that matches nothing', async () => {
  const nothing = { ...goodsListResponse, products: [], facets: [], pagination: { totalResults: 0 } };
  const values = [{ code: 'A', name: 'A', count: 2 }];
  const orgGoodsListResponse = { facets: [{ code: 'masterBrandName', name: 'Brand', values }] };
  open({ goodsList: [], goodsListResponse: nothing, orgGoodsListResponse });
  await advanceTime(0);
  fireEvent.click(screen.getByRole('button', { name: 'Change the filter' }));
  await advanceTime(0);
  expect(screen.getByRole('dialog')).toHaveTextContent('No matching products');
});

it('unticks a filter whose request has failed, and shows an error', async () => {
  const onApply = vi.fn();
  vi.spyOn(GoodsApi, 'getFilterGoodsList').mockRejectedValue({ message: 'down' });
  const query = { query: { value: 'q' } };
  const facets = [{ code: 'masterBrandName', name: 'Brand', values: [{ code: 'A', name: 'A', count: 2, query }] }];
  open({ goodsListResponse: { facets }, onApply });
  await advanceTime(0);
  fireEvent.click(screen.getAllByTestId('btnFilter')[0]!);
  await advanceTime(0);
  fireEvent.click(screen.getByRole('checkbox'));
  fireEvent.click(screen.getByTestId('btnCancelReset'));
  await advanceTime(400);
  expect(screen.getByRole('checkbox')).not.toBeChecked();
  expect(screen.getByRole('dialog')).toHaveTextContent('Something went wrong');
  expect(onApply).not.toHaveBeenCalled();
});

it('links to the brands that a search mentions', async () => {
  const handleDeeplinkJump = vi.fn();
  setLinkRouter({ handleDeeplinkJump });
  open({ brandDirectDetails: [{ name: 'Newmoor', brandUrl: 'b/newmoor' }] });
  fireEvent.click(screen.getByRole('button', { name: 'Newmoor' }));
  await advanceTime(50);
  expect(handleDeeplinkJump).toHaveBeenCalledExactlyOnceWith(`${EnvConfig.WEBSITE_K7_URL}/b/newmoor`);
});
