import { beforeEach, expect, it, vi } from 'vitest';
import { openSandbox } from '../../../tests/sandbox';
import { CHAN, logIn, startSession } from '../../../tests/session';
import type { OtpToken } from '@/services/account/records';
import { workers } from './sagas';
import AccountActions from './slice';

const shop = openSandbox();
let session: ReturnType<typeof startSession>;
beforeEach(() => void (session = startSession(shop)));
const account = () => session.store.getState().account;
const load = async () => {
  const got = vi.fn();
  await session.run(workers.getAddressList, AccountActions.getAddressList(got));
  return got.mock.calls[0]?.[0]?.map(({ id }: { id: string }) => id) as string[] | undefined;
};

it('puts the default address in front, and keeps the list when it cannot be loaded again', async () => {
  await logIn(session.store);
  const { addresses = [] } = shop.members.find(CHAN.username) ?? {};
  addresses.unshift({ id: 'office' });
  expect(await load()).toEqual(['8800001', 'office']);
  expect([account().hasDefaultAddress, account().addressList?.length]).toEqual([true, 2]);
  shop.failure = 'status=500';
  expect([await load(), account().addressList?.length]).toEqual([undefined, 2]);
  shop.failure = '';
  addresses.splice(0, 2, { id: 'new' });
  expect([await load(), account().hasDefaultAddress]).toEqual([['new'], false]);
});

it('knows how the shop addresses people, also when somebody has left', async () => {
  await session.run(workers.getUserTitleFieldOptions);
  session.store.dispatch(AccountActions.memberLeft());
  expect(account().userTitleFieldOptions).toContainEqual(expect.objectContaining({ id: 'ms', label: 'Ms' }));
});

it('asks for no addresses of a guest', async () => {
  expect([await load(), shop.requests]).toEqual([undefined, []]);
});

it.each([
  ['FORGOTTEN_PASSWORD_BY_EMAIL', 'EMAIL', 'chan.siu.man@larchmart.example', undefined],
  ['REGISTRATION', 'SMS', '51234567', '852'],
] as const)('asks for a code for %s', async (action, type, target, countryCode) => {
  const send = (failure = '') => {
    shop.failure = failure;
    return new Promise<OtpToken>((resolve, reject) => {
      const asked = AccountActions.requestOtpToken(action, type, target, resolve, reject, '852');
      void session.run(workers.requestOtpToken, asked);
    });
  };
  expect(await send()).toMatchObject({ token: expect.any(String), target, smsTimespan: 60_000 });
  expect(await shop.requests[0]?.json()).toEqual({ action, type, target, countryCode, lang: 'en_hk' });
  // A refusal can come as a good answer.
  await expect(send('status=200&code=E120002')).rejects.toBeDefined();
});
