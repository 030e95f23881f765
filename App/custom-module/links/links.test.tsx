import { fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { ModuleLinkParams } from '@/navigation/links/DeepLinkRouter';
import { NavigationService } from '@/navigation/NavigationService';
import type { ModuleItem } from '@/services/home/records';
import BaseActions from '@/store/base/slice';
import { App, store } from '../../../tests/app';
import type { CustomModuleProps } from '../props';
import NavigationModule from './NavigationModule';

const handle = vi.fn();
const went = vi.spyOn(NavigationService, 'navigate').mockReturnValue();
const tapped = vi.spyOn(FAEventLogger, 'sendHomepageIconLog').mockReturnValue();
const visited = vi.spyOn(FAEventLogger, 'sendScreenViewEvent').mockReturnValue();
beforeEach(() => void vi.clearAllMocks());

const link = (target?: ModuleLinkParams, fields: ModuleItem = {}): ModuleItem => ({
  text: { en: 'link' },
  targetConfigV2: target && { en: target },
  ...fields,
});
const draw = (...itemList: ModuleItem[]) => {
  const config = { itemList, handle } as unknown as CustomModuleProps['config'];
  return render(<NavigationModule config={config} lang="en" categoryNameEn="Today" />, { wrapper: App });
};

it.each<[string, ModuleLinkParams | undefined, unknown]>([
  ['as it is', { path: 'PMLAND', label: '' }, { path: 'PMLAND', label: '' }],
  ['with its title', { label: 'A', params: { value: 'x' } }, { label: 'A', params: { value: 'x', title: 'A' } }],
  ['to the coupons', { path: 'GRABCOUPON' }, 'GrabCoupon'],
  ['to the coupons by its label', { params: { label: 'Grab Coupon now' } }, 'GrabCoupon'],
  [
    'like other links when its label differs by a space',
    { params: { label: 'Grab  Coupon' } },
    { params: { label: 'Grab  Coupon' } },
  ],
  ['nowhere without a target', undefined, undefined],
])('follows a link %s', (_, target, opened) => {
  draw(link(target));
  fireEvent.click(screen.getByRole('button', { name: 'link' }));
  expect(handle.mock.calls[0]?.[0] ?? went.mock.calls[0]?.[0]).toEqual(opened);
  expect([handle.mock.calls.length + went.mock.calls.length, tapped.mock.calls.length]).toEqual(
    target ? [1, 1] : [0, 0],
  );
});

it('reports a page of the web shop as one screen view', () => {
  draw(link({ id: '/promo/lifestyle_story/promo/Sustainability' }));
  fireEvent.click(screen.getByRole('button', { name: 'link' }));
  expect(visited.mock.calls).toEqual([[expect.objectContaining({ screen_name: 'others_sustainability' }), false]]);
});

it('leaves out empty links, and the scanner while it is disabled', () => {
  const scanner = link({}, { targetConfig: { name: 'SNG_SCAN' } });
  const { unmount } = draw({}, scanner);
  expect(screen.queryByRole('button')).toBeNull();
  unmount();
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ SCAN_AND_GO: { IS_SCAN_N_GO_ENABLED: true } }));
  draw({}, scanner);
  expect(screen.getAllByRole('button').map((button) => button.getAttribute('aria-label'))).toEqual(['link', 'All']);
});
