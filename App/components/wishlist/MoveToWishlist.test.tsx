/*
 * Walks one product through creating a list, a failed move, a move with a failed reload and a
 * complete move, all in the same open sheet. The steps depend on each other: each one starts from
 * the lists and the product's place that the previous one left behind. `shop.failure` decides
 * which requests fail, and `said` collects the messages shown to the member.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import { TestIds } from '@/utils/testIds';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import { MoveToWishlist } from './MoveToWishlist';

const shop = openSandbox();
/**
 * Without initial metrics, the provider renders no children until it has measured the insets.
 */
const metrics = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, right: 0, bottom: 0, left: 0 } };

it('moves a product only once on a double tap, even to a new list, and allows another try after a failure', async () => {
  const { store, said } = await goShopping(shop, { isMember: true });
  const [close, count] = [vi.fn(), vi.fn()];
  render(
    <Provider store={store}>
      <SafeAreaProvider initialMetrics={metrics}>
        <MoveToWishlist productCode="BP_301000" wishlistCode="WL1001" close={close} totalNoOfitems={count} />
      </SafeAreaProvider>
    </Provider>,
  );
  // The async `act` also lets promises settle that the tap started.
  const tap = (element: HTMLElement) => act(async () => void fireEvent.click(element));
  const create = async (name: string) => {
    fireEvent.change(screen.getByTestId(TestIds.inputWishlistName), { target: { value: name } });
    await tap(screen.getByTestId(TestIds.btnCreate));
  };
  await screen.findByText('Picnic');
  await tap(screen.getByTestId(TestIds.btnMoveToWishlistCreateNewList));
  // This name is already taken, so the form stays open, and the next `create` types into the same
  // field.
  await create('Picnic');
  await vi.waitFor(() => expect(said).toHaveLength(1));
  // The new list is created, but reloading the lists fails.
  shop.failure = 'status=500&path=/wishlists';
  await create('Soup & 麵');
  const list = await screen.findByText('Soup & 麵');

  shop.failure = '';
  // Only the first call is rejected; later ones reach the real method.
  const move = vi.spyOn(WishlistApi, 'moveToWishlist').mockRejectedValueOnce({ message: '', code: 500 });
  const tapTwice = () =>
    act(async () => {
      // Both clicks fall into one `act`, before the first move can finish.
      fireEvent.click(list);
      fireEvent.click(list);
    });
  await tapTwice();
  expect([move.mock.calls.length, said.length]).toEqual([1, 2]);

  // The product is moved, but reloading its old list fails.
  shop.failure = 'status=500&path=/0/50';
  await tapTwice();
  await vi.waitFor(() => expect(said.at(-1)).toBe('Moved to “Soup & 麵”'));
  // Two taps added one call, and the sheet is still open because the reload failed.
  expect([move.mock.calls.length, close.mock.calls]).toEqual([2, []]);

  shop.failure = '';
  // The product is on the new list by now, so this is a real move, and `close` gets a name.
  await tap(screen.getByText('Picnic'));
  await vi.waitFor(() => expect(close.mock.calls).toEqual([['Picnic']]));
  expect([said.at(-1), count.mock.calls]).toEqual(['Moved to “Picnic”', [[1]]]);
});
