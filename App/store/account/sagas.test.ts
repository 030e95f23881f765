/*
 * Runs single workers to their end in a session of their own and checks the state, the requests
 * and the callbacks. Each test starts a new session, so no state is carried over.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import type { OtpToken, PersonalizedData } from '@/services/account/records';
import { UserApi } from '@/services/account/UserApi';
import { openSandbox } from '../../../tests/sandbox';
import { startSession } from '../../../tests/session';
import { workers } from './sagas';
import AccountActions from './slice';

const shop = openSandbox();
let session: ReturnType<typeof startSession>;
beforeEach(() => void (session = startSession(shop)));
const account = () => session.store.getState().account;
it('loads the titles for addressing members, and keeps them after a logout', async () => {
  await session.run(workers.getUserTitleFieldOptions);
  // A logout clears the account state except for a few fields. The titles are among those, as they
  // don't belong to a member.
  session.store.dispatch(AccountActions.memberLeft());
  expect(account().userTitleFieldOptions).toContainEqual(expect.objectContaining({ id: 'ms', label: 'Ms' }));
});

it('shows all stock alarms, even if the answer from before the last one arrives late', async () => {
  const [before, after] = [['1'], ['1', '2']].map((codes) => ({ productInterestsProductCodeList: codes }));
  // Answers after 20 ms with one alarm, while the second call gets both alarms at once. So the
  // answers arrive in the reverse order of the requests.
  const late = new Promise<PersonalizedData>((resolve) => setTimeout(resolve, 20, before));
  vi.spyOn(UserApi, 'getPersonalizedData')
    .mockReturnValueOnce(late)
    .mockResolvedValueOnce({ ...after });
  const load = () => session.run(workers.getPersonalizedData, AccountActions.getPersonalizedData());
  // Waits for the late answer too, as the check would otherwise run before it could overwrite
  // anything.
  await Promise.all([load(), load()]);
  expect(account().personalizedData).toEqual(after);
});

// Every case passes the country code 852, but the e-mail request is expected to go out without
// one.
it.each([
  ['FORGOTTEN_PASSWORD_BY_EMAIL', 'EMAIL', 'chan.siu.man@larchmart.example', undefined],
  ['REGISTRATION', 'SMS', '51234567', '852'],
] as const)('requests a one-time code for %s', async (action, type, target, countryCode) => {
  const send = (failure = '') => {
    shop.failure = failure;
    return new Promise<OtpToken>((resolve, reject) => {
      // The promise's own functions serve as the callbacks, so it settles only when the worker
      // reports a result.
      const request = AccountActions.requestOtpToken(action, type, target, resolve, reject, '852');
      void session.run(workers.requestOtpToken, request);
    });
  };
  expect(await send()).toMatchObject({ token: expect.any(String), target, smsTimespan: 60_000 });
  expect(await shop.requests[0]?.json()).toEqual({ action, type, target, countryCode, lang: 'en_hk' });
  // A refusal can have status 200.
  await expect(send('status=200&code=E120002')).rejects.toBeDefined();
});
