import { expect, it, vi } from 'vitest';
import BaseActions from '@/store/base/slice';
import { decryptToken } from '@/utils/CryptoUtils';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import { fetchGetVeltraToken } from './session';
import { UserApi } from './UserApi';

const shop = openSandbox();

it.each([
  ['knows a member', false, 'member'],
  ['does not mistake the next shopper for a member who has left', true, undefined],
])('the recommendation service %s', async (_, hasLeft, known) => {
  const { store } = await goShopping(shop, { isMember: true });
  const base = () => store.getState().base;
  vi.spyOn(UserApi, 'getVeltraToken').mockResolvedValue({ hashedId: 'member' });
  const asked = fetchGetVeltraToken(decryptToken(base().tokens?.access_token, base().tokens?.access_token_iv) ?? '');
  if (hasLeft) store.dispatch(BaseActions.setTokens({ access_token: 'guest' }));
  await asked;
  expect(base().veltraToken).toBe(known);
});
