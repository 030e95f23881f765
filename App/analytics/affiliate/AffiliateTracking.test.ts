import { expect, it, vi } from 'vitest';
import { openSandbox } from '../../../tests/sandbox';
import { callTrackOmguk } from './AffiliateTracking';

const shop = openSandbox();

it.each([
  ['', undefined, undefined, []],
  ['Key1', undefined, undefined, ['SSKEY=Key1&EX1=MobileApp']],
  ['Key1', '1001', 0, ['SSKEY=Key1&EX1=MobileApp&AppID=1001']],
  ['a&b', '1001', 59.9, ['SSKEY=a%26b&EX1=MobileApp&AppID=1001&status=59.9']],
])('reports the key "%s", the order %s and the amount %s', async (key, order, amount, queries) => {
  shop.requests.length = 0;
  callTrackOmguk(key, order, amount);
  await vi.waitFor(() =>
    expect(shop.requests.map(({ url }) => url.replace(/.*\/e\/s\/s2s\/\?MID=\d+&PID=\d+&/, ''))).toEqual(queries),
  );
});
