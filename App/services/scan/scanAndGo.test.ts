/*
 * Runs the two Scan & Go requests in a session against the sandbox, and checks their encoding and
 * what the reporters receive.
 */
import { expect, it, vi } from 'vitest';
import { setHttpReporters } from '@/services/http/httpReporters';
import { openSandbox } from '../../../tests/sandbox';
import { startSession } from '../../../tests/session';
import { getStore, getTokenForStore } from './scanAndGo';

const shop = openSandbox();

it('finds a scanned store, and encodes its ID as a single query parameter', async () => {
  startSession(shop);
  const context = vi.fn();
  const breadcrumb = vi.fn();
  setHttpReporters({ breadcrumb, context });
  const { token = '' } = await getTokenForStore('0', '7001', 'a+b&c@larchmart.example', 'device', 'ZUVAR');
  // Unencoded, the `+` would be read as a space and the `&` would end the parameter.
  expect(new URL(shop.requests[0]?.url ?? '').searchParams.get('memberEmail')).toBe('a+b&c@larchmart.example');
  // Only the path is logged.
  const logged = [context.mock.calls[0], breadcrumb.mock.calls[0]];
  expect(logged).toEqual([
    ['HTTP REQUEST', 'get', '/SAG/User/CreateToken', expect.anything()],
    ['Hybris API Request', { method: 'get', url: '/SAG/User/CreateToken' }],
  ]);
  // The second ID tries to add a parameter. Encoded, it remains one `storeId`, for which no store
  // has a name.
  const names = [await getStore('101', token), await getStore(`101&token=${token}`, token)];
  expect(names.map(({ data }) => Boolean(data?.storeName))).toEqual([true, false]);
});
