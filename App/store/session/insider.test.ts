import { expect, it, vi } from 'vitest';
import { InsiderService } from '@/analytics/insider/InsiderService';
import { Insider } from '@/platform/sdk/insider';
import { openSandbox } from '../../../tests/sandbox';
import { startSession } from '../../../tests/session';
import BaseActions from '../base/slice';
import { setMarketingOptIn } from '../notification/permission';

const checkNotifications = vi.hoisted(() => vi.fn());
vi.mock('@/platform/permissions/facility', async (original) => ({ ...(await original<object>()), checkNotifications }));

const shop = openSandbox();
const language = vi.spyOn(Insider, 'setLanguage');
const push = vi.spyOn(Insider, 'setPushOptIn');

it.each([
  { isStarted: true, isOff: false, told: [[['Chinese', 'zh_tw']], [[false]]] },
  { isStarted: true, isOff: true, told: [[], []] },
  { isStarted: false, isOff: false, told: [[], []] },
])('passes a new language to the marketing SDK only while it is enabled: %o', async ({ isStarted, isOff, told }) => {
  vi.clearAllMocks();
  const { store, base } = startSession(shop);
  vi.spyOn(InsiderService, 'getInsiderIsInit').mockReturnValue(isStarted);
  checkNotifications.mockResolvedValue('denied');
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ INSIDER: { IS_DISABLE: isOff } }));
  store.dispatch(BaseActions.changeLanguageSuccess({ lang: 'ZT' }));
  await Promise.resolve();
  expect([language.mock.calls, push.mock.calls]).toEqual(told);
  expect(base().session?.lang).toBe('ZT');
});

it('lets no campaign send messages once the shopper has turned them off', async () => {
  vi.clearAllMocks();
  const { store } = startSession(shop);
  vi.spyOn(InsiderService, 'getInsiderIsInit').mockReturnValue(true);
  checkNotifications.mockResolvedValue('granted');
  setMarketingOptIn(false);
  store.dispatch(BaseActions.changeLanguageSuccess({ lang: 'ZT' }));
  await vi.waitFor(() => expect(push.mock.calls).toEqual([[false], [false]]));
});
