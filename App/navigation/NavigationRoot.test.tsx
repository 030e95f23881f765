import { act, render } from '@testing-library/react';
import { useEffect } from 'react';
import { expect, it, vi } from 'vitest';
import { useAppContext } from '@/utils/resume/AppContext';
import { openSandbox } from '../../tests/sandbox';
import { goShopping } from '../../tests/shopper';
import { TestProviders } from '../../tests/TestProviders';
import { NavigationRoot } from './NavigationRoot';

const refreshPage = vi.fn();
vi.mock('./NavigationHost', () => ({
  NavigationHost: function Page() {
    const { appResumeFromBackgroundPrioritizedTasksListener: queue } = useAppContext();
    useEffect(() => void queue.addQueuedTask({ callback: refreshPage }), [queue]);
    return null;
  },
}));

const shop = openSandbox();

it('refreshes the shop at each return to the app, and then the page', async () => {
  const { store } = await goShopping(shop);
  render(
    <TestProviders store={store}>
      <NavigationRoot />
    </TestProviders>,
  );
  const visibility = vi.spyOn(document, 'visibilityState', 'get');
  const turnTo = (state: DocumentVisibilityState) => {
    visibility.mockReturnValue(state);
    act(() => void document.dispatchEvent(new Event('visibilitychange')));
  };
  await act(() => shop.rest());
  for (const returns of [1, 2]) {
    turnTo('hidden');
    shop.requests.length = 0;
    turnTo('visible');
    expect(refreshPage).toHaveBeenCalledTimes(returns - 1);
    await vi.waitFor(() => expect(refreshPage).toHaveBeenCalledTimes(returns));
    expect(shop.requests.map(({ url }) => url)).toContainEqual(expect.stringContaining('/maintenance'));
    await act(() => shop.rest());
  }
  expect(refreshPage).toHaveBeenCalledTimes(2);
});
