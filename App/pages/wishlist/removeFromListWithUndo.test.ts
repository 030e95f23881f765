/*
 * Runs the removal once undisturbed and once with a failing request, and checks what the shopper
 * is told.
 */
import { expect, it, vi } from 'vitest';
import { I18n } from '@/i18n';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import { removeFromListWithUndo } from './removeFromListWithUndo';

const shop = openSandbox();

it.each([
  ['has been removed', '', true],
  ['has been removed, not after an error', 'status=500&path=/entries', false],
])('offers to restore a product only if it %s', async (_, failure, isOff) => {
  const session = await goShopping(shop, { isMember: true });
  // Set only after goShopping, so that the failure cannot disturb the preparation of the session.
  shop.failure = failure;
  const update = vi.fn();
  await removeFromListWithUndo('WL1001', { code: 'BP_301000' }, update);
  expect(session.said.includes(I18n.t('wishlist.removed'))).toBe(isOff);
  // Both cases end alike: one message, one update and no overlay left open.
  expect([session.said.length, update.mock.calls.length, session.overlay.isOpen]).toEqual([1, 1, false]);
});
