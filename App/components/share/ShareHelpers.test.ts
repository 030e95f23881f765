import { beforeEach, expect, it, vi } from 'vitest';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { EnvConfig } from '@/config/EnvConfig';
import type { Shared } from '@/platform/share';
import '@/store';
import { ShareHelpers } from './ShareHelpers';

const share = vi.hoisted(() => vi.fn<(content: { message: string }) => Promise<Shared>>());
vi.mock('@/platform/share', () => ({ share }));

const opened = vi.spyOn(FAEventLogger, 'sendShareEventLog');
const shared = vi.spyOn(FAEventLogger, 'sendGeneralShareEventLog');
beforeEach(() => {
  opened.mockClear();
  shared.mockClear();
});

it.each<[string | undefined, string]>([
  ['com.apple.UIKit.activity.Mail', 'email'],
  ['com.example.mail', 'other'],
  ['net.WhatsApp.share', 'whatsapp'],
  ['Facebook.Mail', 'facebook'],
  ['com.apple.UIKit.activity.CopyToPasteboard', 'link'],
  [undefined, 'other'],
])('reports sharing through %s as %s', async (activityType, method) => {
  share.mockResolvedValue({ isDismissed: false, activityType });
  await ShareHelpers.onShare('Look: ', 'share', 'https://www-mapi.shop.example/en/p/BP_102001', true);
  expect(share.mock.lastCall?.[0].message).toBe('Look: https://www.shop.example/en/p/BP_102001');
  expect(shared.mock.calls).toEqual([[{ method, content_type: 'pdp', item_id: '102001' }]]);
  expect(opened).toHaveBeenCalledOnce();
});

it('rejects if the shopper cancels, or if sharing fails', async () => {
  share.mockResolvedValueOnce({ isDismissed: true });
  await expect(ShareHelpers.onShare('Look: ', 'share', '/list/1')).rejects.toMatchObject({ isDismissed: true });
  expect(share.mock.lastCall?.[0].message).toBe(`Look: ${EnvConfig.HYBRIS_K7_URL}/list/1`);
  share.mockRejectedValueOnce(new Error('no sheet'));
  await expect(ShareHelpers.onShare()).rejects.toThrow('no sheet');
  expect([opened.mock.calls.length, shared.mock.calls.length]).toEqual([2, 0]);
});
