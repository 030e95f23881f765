import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { expect, it, vi } from 'vitest';
import type { Scan } from '@/components/scan/Scan';
import '@/components/popups';
import { overlaysOfScreen } from '@/components/popup/overlayList';
import { BareStack } from '../../../../tests/BareStack';
import { pass, renderUnderOverlays } from '../../../../tests/overlays';
import { phone } from '../../../../tests/webPage';
import ScanAndGoShell from './ScanAndGoShell';

vi.mock('@/components/web-view/WebPage', () => import('../../../../tests/webPage'));
const camera = vi.hoisted(() => ({}) as ComponentProps<typeof Scan>);
vi.mock('@/components/scan/Scan', () => ({
  Scan: (props: typeof camera) => {
    Object.assign(camera, props);
    return null;
  },
}));

vi.mock('@/services/scan/scanAndGo', () => ({
  getTokenForStore: async () => ({ token: 'token' }),
  getStore: async () => ({ data: { storeName: 'Larchmart' } }),
}));

async function open() {
  renderUnderOverlays(
    <NavigationContainer initialState={{ routes: [{ name: 'Home' }, { name: 'ScanAndGoScan' }] }}>
      <BareStack.Navigator>
        <BareStack.Screen name="Home">{() => 'Home'}</BareStack.Screen>
        <BareStack.Screen name="ScanAndGoScan" component={ScanAndGoShell} />
      </BareStack.Navigator>
    </NavigationContainer>,
  );
  await pass(1000);
}
async function read(data: string) {
  const code = { data, type: 'qr', isStore: true } as const;
  if (!camera.ignores?.(code)) act(() => camera.onRead(code));
  await pass(1000);
}
const press = async (name: string) => {
  fireEvent.click(screen.getByRole('button', { name }));
  await pass(1000);
};
/** The page is there, and says so. */
const arrive = async () => {
  const url = String(phone.page.source && 'uri' in phone.page.source && phone.page.source.uri);
  act(() => phone.page.onMessage?.({ nativeEvent: { url, data: 'here' } }));
  await pass(1000);
  return new URL(url);
};

it('a link that leads away from a question leaves nobody stuck', async () => {
  await open();
  await read('101');
  expect(screen.getByText(/^Welcome to/)).toBeInTheDocument();
  act(() => overlaysOfScreen()());
  expect(screen.queryByText(/^Welcome to/)).toBeNull();
  await read('101');
  await press('Start');
  await press('Go back');
  act(() => overlaysOfScreen()());
  await press('Go back');
  await press('Leave');
  expect(screen.queryByText('Scan & Go')).toBeNull();
});

it('shows receipts before a store is entered', async () => {
  await open();
  await press('Receipts');
  expect((await arrive()).pathname).toMatch(/order/);
  await press('Go back');
  await read('101');
  await press('Start');
  expect(screen.getByRole('button', { name: 'Basket, 0' })).toBeInTheDocument();
});

it('empties the basket with the first page of a store that comes, and no more after that', async () => {
  await open();
  await read('101');
  await press('Start');
  // The page never came.
  await press('Receipts');
  expect((await arrive()).pathname).toMatch(/order/);
  await press('Go back');
  expect((await arrive()).searchParams.get('cleanBasket')).toBe('Y');
  await press('Receipts');
  await press('Go back');
  expect((await arrive()).searchParams.get('cleanBasket')).toBeNull();
});
