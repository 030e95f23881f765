/*
 * Checks how often the permission is read and requested when askForTracking runs three times in
 * one app start. The module remembers whether the matter is settled, so each case resets the
 * modules and imports a fresh copy.
 */
import { beforeEach, expect, it, vi } from 'vitest';

const check = vi.fn();
const request = vi.fn(async () => 'blocked');
// Unlike vi.mock, doMock is not moved to the top, so both mocks exist by then. It works only for
// later imports, which is why the test imports the module itself.
vi.doMock('@/platform/permissions/PermissionUtils', () => ({ checkTackData: check, requestTackData: request }));
beforeEach(() => {
  vi.resetModules();
  vi.clearAllMocks();
});

it.each([
  ['asks once when the shopper has not decided yet', 'denied', 1, 1],
  ['does not ask again after a refusal', 'blocked', 1, 0],
  ['rechecks on each return that permission is still granted', 'granted', 3, 0],
  ['tries again when the system does not answer', undefined, 3, 0],
] as const)('%s', async (_, status, checks, questions) => {
  check.mockImplementation(() => (status ? Promise.resolve(status) : Promise.reject()));
  const { askForTracking } = await import('./askForTracking');
  for (let change = 0; change < 3; change += 1) await askForTracking();
  expect([check.mock.calls.length, request.mock.calls.length]).toEqual([checks, questions]);
});
