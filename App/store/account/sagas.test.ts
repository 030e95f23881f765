import { beforeEach, expect, it, vi } from 'vitest';
import { openSandbox } from '../../../tests/sandbox';
import { CHAN, logIn, startSession } from '../../../tests/session';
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
  expect(account().userTitleFieldOptions).toContainEqual({ id: 'ms', label: 'Ms' });
});

it('asks for no addresses of a guest', async () => {
  expect([await load(), shop.requests]).toEqual([undefined, []]);
});
