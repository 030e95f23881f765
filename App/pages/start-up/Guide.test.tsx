import { act, render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { AppState, Platform, Text } from 'react-native';
import { all } from 'redux-saga/effects';
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import * as network from '@/platform/network';
import * as restart from '@/platform/restart';
import { AppDeviceApi } from '@/services/base/AppDeviceApi';
import { getBuConfigFromCms } from '@/services/base/getBuConfigFromCms';
import { saveMaintenanceConfig } from '@/services/base/maintenance';
import { setAppLang } from '@/services/http/language';
import { setAppStore } from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import { workers } from '@/store/session/startUp';
import StartupActions from '@/store/start-up/slice';
import { watch } from '@/store/watch';
import { openSandbox } from '../../../tests/sandbox';
import { TestProviders } from '../../../tests/TestProviders';
import { Guide } from './Guide';

vi.mock('@/i18n/chinese', () => import('../../i18n/shell/zh.json'));
vi.mock('@/services/base/getBuConfigFromCms');
// An import that runs while the mock is still being created gets the real module.
await import('@/i18n/chinese');

openSandbox();
const maintenance = vi.spyOn(AppDeviceApi, 'getMaintenance');
const connected = vi.spyOn(network, 'getNetwork');

/** Pending configuration requests: each start sends one, and retries once if it fails. The tests settle them. */
let requests: { succeed: () => void; fail: () => void }[] = [];
const answering = () =>
  vi
    .mocked(getBuConfigFromCms)
    .mockImplementation(
      () =>
        new Promise((resolve, reject) =>
          requests.push({ succeed: () => resolve({ config: {} }), fail: () => reject(new Error('lost')) }),
        ),
    );

function open(isNew = false) {
  requests = [];
  function* root() {
    yield all(watch(workers, { getInitBuConfig: 'latest' }));
  }
  const { store } = createAppStore(reducers, root, []);
  setAppStore(store);
  store.dispatch(BaseActions.setNewCustomerFlag(isNew));
  store.dispatch(StartupActions.startUp());
  render(
    <TestProviders store={store}>
      <Guide>
        <Text>The app</Text>
      </Guide>
    </TestProviders>,
  );
  return store;
}
const started = async (count = 1) => {
  await waitFor(() => expect(requests).toHaveLength(count));
  const { succeed, fail } = requests[count - 1] ?? {};
  return { succeed: () => act(async () => succeed?.()), fail: () => act(async () => fail?.()) };
};
const app = () => screen.queryByText('The app');
const opened = () => waitFor(() => expect(app()).toBeVisible());

beforeEach(() => {
  answering();
  maintenance.mockResolvedValue({ data: { isMaintenance: false } });
  connected.mockResolvedValue({ type: 'wifi', isConnected: true });
});

it('shows the app once its configuration has loaded', async () => {
  open();
  const { succeed } = await started();
  expect(app()).toBeNull();
  await succeed();
  await opened();
});

it('opens even if the maintenance request fails, but not without a configuration', async () => {
  maintenance.mockRejectedValue(new Error('lost'));
  const store = open();
  await (await started()).fail();
  await (await started(2)).fail();
  await waitFor(() => expect([app(), store.getState().base.isMaintenance]).toEqual([null, true]));
  act(() => void store.dispatch(BaseActions.getInitBuConfig()));
  await (await started(3)).succeed();
  await opened();
});

it('opens a closed shop on phones without a restart, which would log some members out', async () => {
  const os = vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  onTestFinished(() => os.mockRestore());
  const restartApp = vi.spyOn(restart, 'restartApp').mockResolvedValue(undefined);
  const store = open();
  await (await started()).fail();
  await (await started(2)).fail();
  maintenance.mockRejectedValue(new Error('lost'));
  await userEvent.click(await screen.findByRole('button', { name: 'Try again' }));
  await (await started(3)).succeed();
  await opened();
  expect([restartApp.mock.calls.length, store.getState().base.isMaintenance]).toEqual([0, false]);
});

it('stays closed during maintenance, even if the configuration has loaded', async () => {
  maintenance.mockResolvedValue({ data: { isMaintenance: true, title: 'Back at noon' } });
  open();
  await (await started()).succeed();
  expect(await screen.findByText('Back at noon')).toBeVisible();
  expect(app()).toBeNull();
});

it('shows the offline page if a request fails without a connection', async () => {
  open();
  const { fail } = await started();
  connected.mockResolvedValue({ type: 'none', isConnected: false });
  await fail();
  expect(await screen.findByRole('heading', { name: 'You are offline' })).toBeVisible();
});

it('shows the offline page in the shopper’s language, even if its texts have not loaded yet', async () => {
  const { 'zh-CN': chinese } = I18n.translations;
  I18n.translations['zh-CN'] = undefined;
  setAppLang('ZT');
  onTestFinished(() => {
    I18n.translations['zh-CN'] = chinese;
    setAppLang('EN');
  });
  connected.mockResolvedValue({ type: 'none', isConnected: false });
  vi.spyOn(network, 'onNetworkChange').mockImplementationOnce((tell) => {
    tell({ type: 'none', isConnected: false });
    return () => undefined;
  });
  open();
  expect(await screen.findByRole('heading', { name: '沒有網絡連線' })).toBeVisible();
});

it('shows the welcome to new shoppers, and starts after its last page', async () => {
  connected.mockResolvedValue({ type: 'none', isConnected: false });
  const store = open(true);
  const press = async (name: string) => userEvent.click(await screen.findByRole('button', { name }));
  for (let page = 1; page < 5; page += 1) await press('Next');
  connected.mockResolvedValue({ type: 'wifi', isConnected: true });
  await press('Start shopping');
  await (await started()).succeed();
  await opened();
  expect(store.getState().base.newCustomerFlag).toBe(false);
});

it.each([false, true])(
  'continues automatically when the connection is back (member card open: %s)',
  async (isCardOpen) => {
    connected.mockResolvedValue({ type: 'none', isConnected: false });
    let notifyChange: Parameters<typeof network.onNetworkChange>[0] = () => undefined;
    vi.spyOn(network, 'onNetworkChange').mockImplementationOnce((listener) => {
      notifyChange = listener;
      return () => undefined;
    });
    const { dispatch } = open();
    await screen.findByRole('heading', { name: 'You are offline' });
    act(() => void dispatch(BaseActions.setQrCode(isCardOpen)));
    connected.mockResolvedValue({ type: 'wifi', isConnected: true });
    act(() => notifyChange({ type: 'wifi', isConnected: true }));
    if (isCardOpen) await userEvent.click(await screen.findByRole('button', { name: 'Close' }));
    await started();
  },
);

it('continues when the shopper retries after the connection is back', async () => {
  connected.mockResolvedValue({ type: 'none', isConnected: false });
  open();
  const button = await screen.findByText(I18n.t('startUp.net_bg_tryAgain'));
  connected.mockResolvedValue({ type: 'wifi', isConnected: true });
  await userEvent.click(button);
  await (await started()).succeed();
  await opened();
});

/** Returns a function that brings the app back to the foreground after the shop has closed. */
function watchReturns() {
  const listeners: ((state: string) => void)[] = [];
  vi.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    listeners.push(listener as (state: string) => void);
    return { remove: () => undefined };
  });
  return async () => {
    await saveMaintenanceConfig({ isMaintenance: true });
    act(() => ['background', 'active'].forEach((state) => listeners.forEach((listener) => listener(state))));
  };
}

it('restarts when it returns to the foreground after the shop has closed, and opens again', async () => {
  const comeBack = watchReturns();
  open();
  await (await started()).succeed();
  await opened();
  await comeBack();
  await waitFor(() => expect(app()).toBeNull());
  await (await started(2)).succeed();
  await opened();
});

it('stays open for a shopper who returns from a bank’s app', async () => {
  const comeBack = watchReturns();
  const { navigationRef } = NavigationService;
  const ready = vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  onTestFinished(() => ready.mockRestore());
  vi.spyOn(navigationRef, 'getRootState').mockReturnValue({
    routes: [{ name: 'Tab' }, { name: 'Checkout' }, { name: 'CheckoutPaymentGateway' }],
  } as never);
  open();
  await (await started()).succeed();
  await opened();
  await comeBack();
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(app()).toBeVisible();
});

it('ignores the late failure of an earlier start', async () => {
  const comeBack = watchReturns();
  open();
  const first = await started();
  await comeBack();
  await (await started(2)).succeed();
  await opened();
  await first.fail();
  expect(app()).toBeVisible();
});
