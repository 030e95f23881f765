import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import OneTrustManager from '@/analytics/consent/OneTrustManager';
import { I18n } from '@/i18n';
import * as notifications from '@/platform/permissions/PermissionUtils';
import { DeviceStore } from '@/platform/storage';
import BaseActions from '@/store/base/slice';
import { App, store } from '../../../tests/app';
import { IndexSwiper } from './IndexSwiper';

const steps: string[] = [];
const requestNotification = vi.spyOn(notifications, 'requestNotification');

const open = (props = {}) =>
  render(
    <App>
      <IndexSwiper {...props} onStarShopping={() => steps.push('shop')} />
    </App>,
  );
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
const isWanted = () => store.getState().base.cmsNotificationEnable;

beforeEach(() => {
  steps.length = 0;
  requestNotification.mockResolvedValue('granted');
  vi.spyOn(OneTrustManager, 'prepareBannerIfNeeded').mockImplementation(
    async (code) => void steps.push(`prepare ${code}`),
  );
  vi.spyOn(OneTrustManager, 'showBannerIfNeeded').mockImplementation(async (code) => void steps.push(`ask ${code}`));
});
afterEach(() => void requestNotification.mockClear());

it('switches the language immediately, and opens the shop before it asks for consent to outside services', async () => {
  open();
  fireEvent.click(screen.getByText('中文'));
  await screen.findByRole('button', { name: '下一步' });
  for (let page = 1; page < 5; page += 1) press('下一步');
  press('開始購物');
  press('開始購物');
  expect(steps).toEqual(['prepare zh-hk', 'shop', 'ask zh-hk']);
  await waitFor(async () => expect(await DeviceStore.getItem('IS_DISPLAY_BEGINNER_GUIDE')).toBe('true'));
  I18n.locale = 'en-US';
});

it.each([
  ['granted', true],
  ['denied', false],
  ['blocked', undefined],
] as const)('handles the notification permission "%s"', async (answer, wanted) => {
  store.dispatch(BaseActions.setCMSNotificationEnable(undefined as never));
  requestNotification.mockResolvedValue(answer);
  open();
  for (let page = 1; page < 5; page += 1) press('Next');
  press('Start shopping');
  await waitFor(() => expect(requestNotification).toHaveResolved());
  await waitFor(() => expect(isWanted()).toBe(wanted));
});

it('asks for nothing when it is opened again', () => {
  open({ init: false, needDetection: false });
  expect(screen.queryByText('English')).toBeNull();
  for (let page = 1; page < 4; page += 1) press('Next');
  press('Start shopping');
  expect([steps, requestNotification.mock.calls]).toEqual([['prepare en', 'shop'], []]);
});
