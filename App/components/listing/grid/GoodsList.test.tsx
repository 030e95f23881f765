import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { setLinkRouter } from '@/navigation/links/DeepLinkRouter';
import { store } from '@/store';
import { BareStack } from '../../../../tests/BareStack';
import { GoodsList, type GoodsListProps } from './GoodsList';

const goods = (count: number) =>
  Array.from({ length: count }, (_, code) => ({ code: `BP_${code}`, name: `Tea ${code}` }));

async function open(props: GoodsListProps) {
  const page = (given: GoodsListProps) => (
    <Provider store={store}>
      <NavigationContainer>
        <BareStack.Navigator>
          <BareStack.Screen name="Search">
            {() => (
              <>
                <Text>Above</Text>
                <GoodsList {...given} />
              </>
            )}
          </BareStack.Screen>
        </BareStack.Navigator>
      </NavigationContainer>
    </Provider>
  );
  const { rerender } = render(page(props));
  await act(() => Promise.resolve());
  return (next: GoodsListProps) => act(() => Promise.resolve(rerender(page({ ...props, ...next }))));
}

it('requests the next page before the end is reached, and only once while it is loading', async () => {
  const onLoadMore = vi.fn();
  const update = await open({ dataList: goods(4), hasMore: true, onLoadMore, preloadPages: 4 });
  await waitFor(() => expect(onLoadMore).toHaveBeenCalledOnce());
  await update({ total: 60 });
  expect(onLoadMore).toHaveBeenCalledOnce();
  await update({ dataList: goods(8) });
  await waitFor(() => expect(onLoadMore).toHaveBeenCalledTimes(2));
  await update({ dataList: goods(9), hasMore: false });
  expect(onLoadMore).toHaveBeenCalledTimes(2);
});

it('has a parent of its own, where phones measure how far it has been scrolled', async () => {
  await open({ dataList: goods(4), filter: 'Best match' });
  // The list itself has two children: what scrolls, and the pinned row.
  expect(screen.getByText('Above').nextElementSibling?.children).toHaveLength(1);
});

it('never requests more of an empty list, and says why it is empty', async () => {
  const onLoadMore = vi.fn();
  const update = await open({ hasMore: true, onLoadMore, ListEmptyComponent: 'Nothing here' });
  expect(onLoadMore).not.toHaveBeenCalled();
  expect(screen.getByText('Nothing here')).toBeInTheDocument();
  await update({ dataList: goods(3), hasLoadMoreFailed: true });
  expect(screen.queryByText('Nothing here')).toBeNull();
  onLoadMore.mockClear();
  fireEvent.click(screen.getByRole('button', { name: 'Could not load. Try again' }));
  expect(onLoadMore).toHaveBeenCalledOnce();
});

it.each([
  [{ total: 3 }, '3 found'],
  [{ total: 3, cameFrom: 'flagShipStore', name: 'Teahouse' }, '3 from Teahouse'],
  [{ total: 3, cameFrom: 'flagShipStore', name: 'All', selectedSuggestFlgshipStore: 'Cellar' }, '3 from Cellar'],
  [{ total: 3, cameFrom: 'hashTagPLP' }, '3 found'],
  [{ total: 3, cameFrom: 'hashTagPLP', name: 'Eastern' }, '3 found in Eastern'],
  [{ total: 3, cameFrom: 'imageSearch' }, '3 found'],
  [{ total: 0 }, undefined],
])('with %o shows the total: %s', async (props, text) => {
  await open({ dataList: goods(3), ...props });
  expect(screen.queryByTestId('txtTotal')?.textContent).toBe(text);
});

it('shows a cover with a link before the products', async () => {
  const handleModuleLink = vi.fn();
  setLinkRouter({ handleModuleLink });
  const link = { params: { contentType: 'PLPC', value: '03' } };
  await open({ dataList: goods(2), cover: { url: '/tea.png', value: JSON.stringify([link]) } });
  fireEvent.click(screen.getByRole('button', { name: '' }));
  expect(handleModuleLink).toHaveBeenCalledExactlyOnceWith(link);
  expect(screen.getAllByRole('link')).toHaveLength(2);
});
