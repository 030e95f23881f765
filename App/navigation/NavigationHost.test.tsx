import { TabActions } from '@react-navigation/native';
import { act, render, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { openSandbox } from '../../tests/sandbox';
import { goShopping } from '../../tests/shopper';
import { TestProviders } from '../../tests/TestProviders';
import { NavigationHost } from './NavigationHost';
import { currentRoute, NavigationService } from './NavigationService';

const shop = openSandbox();

it('returns to the last tab when the shop reopens after maintenance', async () => {
  const { store } = await goShopping(shop);
  const open = () =>
    render(
      <TestProviders store={store}>
        <NavigationHost />
      </TestProviders>,
    );
  const isAt = (name: string) => waitFor(() => expect(currentRoute()?.name).toBe(name));
  const { unmount } = open();
  await isAt('Explore');
  act(() => NavigationService.push('Inbox'));
  act(() => NavigationService.popToHomeTab());
  await isAt('Explore');
  act(() => NavigationService.navigationRef.dispatch(TabActions.jumpTo('Category')));
  await isAt('Category');
  unmount();
  open();
  await isAt('Category');
});
