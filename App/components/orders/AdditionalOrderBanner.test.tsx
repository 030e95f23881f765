import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import type { Order } from '@/services/orders/records';
import BaseActions from '@/store/base/slice';
import CustomModuleActions from '@/store/home/slice';
import { TestIds } from '@/utils/testIds';
import { App, store } from '../../../tests/app';
import { Screens } from '../../../tests/Screens';
import { AdditionalOrderBanner } from './AdditionalOrderBanner';

const HOUR = 3_600_000;
const after = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString();
const open = () => ({ code: 'ZUVAR1', eligibleForAdditionalOrder: true, additionalOrderCutoffTime: after(30) });
const place = (data?: Order) => store.dispatch(CustomModuleActions.setLatestOrderEligibleForAdditionalOrder({ data }));
const offer = (ENABLE_ADDITIONAL_ORDER: boolean) =>
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ ORDER: { ENABLE_ADDITIONAL_ORDER } }));
const Home = () => <AdditionalOrderBanner type="homepage" />;
const show = () =>
  render(
    <App>
      <Screens of={{ Home, AdditionalProductList: null }} />
    </App>,
  );
const banner = () => screen.queryByTestId(TestIds.additionalOrderViewBanner);

beforeEach(() => {
  vi.useFakeTimers();
  offer(true);
});
afterEach(() => vi.useRealTimers());

it('counts down, opens the product list, and is disabled when the time is up', () => {
  place(open());
  show();
  expect(banner()?.textContent).toMatch(/300000$/);
  act(() => void vi.advanceTimersByTime(30 * HOUR + 1000));
  expect(banner()?.textContent).toMatch(/000000$/);
  fireEvent.click(screen.getByRole('button'));
  expect(NavigationService.navigationRef.getCurrentRoute()?.name).toBe('Home');

  // Products can still be added to another order.
  act(() => void place({ ...open(), code: 'ZUVAR2', additionalOrderCutoffTime: after(125) }));
  fireEvent.click(screen.getByRole('button'));
  expect(NavigationService.navigationRef.getCurrentRoute()).toMatchObject({
    name: 'AdditionalProductList',
    params: { orderCode: 'ZUVAR2' },
  });
});

it.each([
  ['no order', undefined],
  ['an order that is being packed', { ...open(), eligibleForAdditionalOrder: false }],
  ['an order without a cutoff time', { ...open(), additionalOrderCutoffTime: '' }],
  ['an order that already has an addition', { ...open(), childOrderCode: 'ZUVAR2' }],
])('is hidden for %s', (_, order) => {
  place(order);
  show();
  expect(banner()).toBeNull();
});
