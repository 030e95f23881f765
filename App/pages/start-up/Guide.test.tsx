import { act, render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { AppState, Text } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { takeEvery } from 'redux-saga/effects';
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { setAppLang } from '@/services/http/language';
import { setAppStore } from '@/store/AppStore';
import BaseActions, { BaseTypes } from '@/store/base/slice';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import StartupActions from '@/store/start-up/slice';
import { AppDeviceApi } from '@/services/base/AppDeviceApi';
import { storeMaintenance } from '@/services/base/maintenance';
import * as network from '@/platform/network';
import { I18n } from '@/i18n';
import { Guide } from './Guide';

vi.mock('@/i18n/chinese', () => import('../../i18n/shell/zh.json'));

type Start = ReturnType<typeof BaseActions.getInitBuConfig>;
/** Plays the start-up worker: what it calls back, and when, is the test's affair. */
let starts: Start[] = [];
const maintenance = vi.spyOn(AppDeviceApi, 'getMaintenance');
const connected = vi.spyOn(network, 'getNetwork');
const configuration = { config: {} };

function open(isNew = false) {
  starts = [];
  const { store } = createAppStore(
    reducers,
    function* () {
      yield takeEvery(BaseTypes.GET_INIT_BU_CONFIG, (action: Start) => void starts.push(action));
    },
    [],
  );
  setAppStore(store);
  store.dispatch(BaseActions.setNewCustomerFlag(isNew));
  store.dispatch(StartupActions.startUp());
  render(
    <Provider store={store}>
      <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
        <Guide>
          <Text>The app</Text>
        </Guide>
      </SafeAreaInsetsContext>
    </Provider>,
  );
  return store;
}
const started = async (count = 1) => {
  await waitFor(() => expect(starts).toHaveLength(count));
  return starts[count - 1] as Start;
};
const app = () => screen.queryByText('The app');

beforeEach(() => {
  maintenance.mockResolvedValue({ data: { isMaintenance: false } });
  connected.mockResolvedValue({ type: 'wifi', isConnected: true });
});

it('shows the app once its configuration is there, and nothing takes it away afterwards', async () => {
  const store = open();
  const { onSuccess, onFailure } = await started();
  expect(app()).toBeNull();
  act(() => onSuccess?.(configuration));
  expect(app()).toBeVisible();
  act(() => onFailure?.());
  expect([app() !== null, store.getState().base.isMaintenance]).toEqual([true, false]);
});

it('opens although the maintenance request fails, and explains itself when the configuration does', async () => {
  maintenance.mockRejectedValue(new Error('lost'));
  const store = open();
  const { onFailure } = await started();
  act(() => onFailure?.());
  expect([app(), store.getState().base.isMaintenance]).toEqual([null, true]);
});

it('stays closed during maintenance, whatever the configuration says', async () => {
  maintenance.mockResolvedValue({ data: { isMaintenance: true, title: 'Back at noon' } });
  open();
  const { onSuccess } = await started();
  act(() => onSuccess?.(configuration));
  expect(await screen.findByText('Back at noon')).toBeVisible();
  expect(app()).toBeNull();
});

it('blames the network for what fails while there is none', async () => {
  const store = open();
  const { onFailure } = await started();
  store.dispatch(BaseActions.setConnection('none', false));
  act(() => onFailure?.());
  expect(screen.getByRole('heading', { name: 'You are offline' })).toBeVisible();
});

it('explains a lost connection in the shopper’s language, whose texts are still on their way', async () => {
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

it('welcomes those who are new, and starts when they have seen it', async () => {
  connected.mockResolvedValue({ type: 'none', isConnected: false });
  const store = open(true);
  const press = async (name: string) => userEvent.click(await screen.findByRole('button', { name }));
  for (let page = 1; page < 5; page += 1) await press('Next');
  connected.mockResolvedValue({ type: 'wifi', isConnected: true });
  await press('Start shopping');
  const { onSuccess } = await started();
  act(() => onSuccess?.(configuration));
  expect([app() !== null, store.getState().base.newCustomerFlag]).toEqual([true, false]);
});

it('goes on by itself when the network is back', async () => {
  connected.mockResolvedValue({ type: 'none', isConnected: false });
  let tell: Parameters<typeof network.onNetworkChange>[0] = () => undefined;
  vi.spyOn(network, 'onNetworkChange').mockImplementationOnce((listener) => {
    tell = listener;
    return () => undefined;
  });
  open();
  await screen.findByRole('heading', { name: 'You are offline' });
  connected.mockResolvedValue({ type: 'wifi', isConnected: true });
  act(() => tell({ type: 'wifi', isConnected: true }));
  await started();
});

it('waits for the network and goes on with one more try', async () => {
  connected.mockResolvedValue({ type: 'none', isConnected: false });
  open();
  const button = await screen.findByText(I18n.t('startUp.net_bg_tryAgain'));
  connected.mockResolvedValue({ type: 'wifi', isConnected: true });
  await userEvent.click(button);
  const { onSuccess } = await started();
  act(() => onSuccess?.(configuration));
  expect(app()).toBeVisible();
});

/** Gives what comes back to the app after the shop has said that it is closed. */
function watchReturns() {
  const listeners: ((state: string) => void)[] = [];
  vi.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    listeners.push(listener as (state: string) => void);
    return { remove: () => undefined } as never;
  });
  return async () => {
    await storeMaintenance({ isMaintenance: true });
    act(() => ['background', 'active'].forEach((state) => listeners.forEach((listener) => listener(state))));
  };
}

it('starts afresh when the shop has closed while the app was away, and comes back with it', async () => {
  const comeBack = watchReturns();
  open();
  const first = await started();
  act(() => first.onSuccess?.(configuration));
  await comeBack();
  await waitFor(() => expect(app()).toBeNull());
  const second = await started(2);
  act(() => second.onSuccess?.(configuration));
  expect(app()).toBeVisible();
});

it('stays open when an earlier attempt fails only then', async () => {
  const comeBack = watchReturns();
  let fail = () => {};
  connected.mockReturnValueOnce(new Promise((_, reject) => (fail = () => reject(new Error('late')))));
  open();
  await comeBack();
  const { onSuccess } = await started();
  act(() => onSuccess?.(configuration));
  await act(async () => fail());
  expect(app()).toBeVisible();
});
