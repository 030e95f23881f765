import { act, render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Linking } from 'react-native';
import { expect, it, vi } from 'vitest';
import { currentRoute, NavigationService } from '@/navigation/NavigationService';
import * as restart from '@/platform/restart';
import { DeviceStore } from '@/platform/storage';
import { MAINTAIN_PAGE_CONFIG_KEY, saveMaintenanceConfig } from '@/services/base/maintenance';
import BaseActions from '@/store/base/slice';
import { App, store } from '../../../tests/app';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { MaintainPage } from './MaintainPage';

openSandbox();
const open = () =>
  render(
    <App>
      <MaintainPage />
    </App>,
  );
const buttons = () => screen.getAllByRole('button').map(({ textContent }) => textContent);

it('shows the latest maintenance message, with a link to more information', async () => {
  const openURL = vi.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  const landing = 'https://shop.example/news';
  await saveMaintenanceConfig({ title: 'Back at noon', message: 'New shelves', buttonText: 'More', landing });
  open();
  expect(await screen.findByRole('heading', { name: 'Back at noon' })).toBeVisible();
  expect(buttons()).toEqual(['Try again', 'More']);
  await userEvent.click(screen.getByText('More'));
  expect(openURL).toHaveBeenCalledWith(landing);
});

it('offers a restart if there is no message', async () => {
  const restartApp = vi.spyOn(restart, 'restartApp').mockResolvedValue(undefined);
  await DeviceStore.setItem(MAINTAIN_PAGE_CONFIG_KEY, '{"title":');
  open();
  expect(await screen.findByRole('heading', { name: 'The shop could not be loaded' })).toBeVisible();
  await userEvent.click(screen.getByText('Try again'));
  expect(restartApp).toHaveBeenCalledOnce();
});

it('opens the home page and the tab bar again if the shop has reopened', async () => {
  store.dispatch(BaseActions.setMaintenance(true));
  render(
    <App>
      <Screens of={{ Tab: null, MaintainPage }} />
    </App>,
  );
  act(() => NavigationService.navigate('MaintainPage'));
  await userEvent.click(await screen.findByRole('button', { name: 'Try again' }));
  expect(currentRoute()?.name).toBe('Tab');
  await waitFor(() => expect(store.getState().base.isMaintenance).toBe(false));
});

it('shows members with a card their code, and returns from it', async () => {
  await saveMaintenanceConfig({ title: 'Back at noon' });
  store.dispatch(BaseActions.setProfileInfo({ uid: '1', loyaltyInformation: { cardNumber: '29001' } }));
  open();
  const ways = [
    () => userEvent.click(screen.getByRole('button', { name: 'Go back' })),
    () => userEvent.keyboard('{Escape}'),
  ];
  for (const goBack of ways) {
    await userEvent.click(await screen.findByText('Show my member card'));
    expect(await screen.findByRole('img', { name: 'Member card' })).toBeVisible();
    await goBack();
    await waitFor(() => expect(screen.getByRole('heading', { name: 'Back at noon' })).toBeVisible());
  }
});
