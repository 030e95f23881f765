import { type Route } from '@react-navigation/native';
import { render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Linking } from 'react-native';
import { expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { DeviceStore } from '@/platform/storage';
import CartActions from '@/store/cart/slice';
import { App } from '../../../../tests/app';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import ExpressIntroScreen from './ExpressIntroScreen';
import { ExpressIntroTnc } from './ExpressIntroTnc';

it.each([
  ['See <a href="larch.example/a">our terms</a> first', 'See larch.example/a', 'https://larch.example/a'],
  ['<a class="x" href="https://larch.example/a">x</a>', 'https://larch.example/a', 'https://larch.example/a'],
  ['<a href="http://larch.example">x</a>', 'http://larch.example', 'https://larch.example'],
  ['See <a>our terms</a>', 'See ', undefined],
  ['1 < 2', '1 < 2', undefined],
])('shows the URL in the condition %s', async (title, shown, address) => {
  const open = vi.spyOn(Linking, 'openURL').mockReset().mockResolvedValue(undefined);
  render(
    <App>
      <ExpressIntroTnc item={{ subComponent: [{ subComponentChildVOList: [{ title }] }] }} />
    </App>,
  );
  expect(screen.getByText('1.').nextSibling).toHaveTextContent(shown, { normalizeWhitespace: false });
  const link = screen.queryByRole('link');
  if (link) await userEvent.click(link);
  expect(open.mock.calls.flat()).toEqual(address ? [address] : []);
});

it('asks a guest to log in first, and then for an address', async () => {
  openSandbox();
  let login: Route<string, { onSuccess?: () => void }> | undefined;
  const Login = ({ route }: { route: typeof login }) => {
    login = route;
    return null;
  };
  render(
    <App>
      <Screens of={{ ExpressIntroScreen, Login, AddressAdd: null }} params={{ showTryNowBtn: true }} />
    </App>,
  );
  await userEvent.click(screen.getByRole('button', { name: 'Try it now' }));
  await waitFor(() => expect(login).toBeDefined());
  expect(await DeviceStore.getItem('shouldByPassExpressTutorial')).toBe('true');

  const getExpressCart = vi.spyOn(CartActions, 'getExpressCart');
  login?.params?.onSuccess?.();
  getExpressCart.mock.calls[0]?.[1]?.([], undefined);
  await waitFor(() =>
    expect(NavigationService.navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual([
      'ExpressIntroScreen',
      'AddressAdd',
    ]),
  );
});
