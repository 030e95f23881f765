/*
 * Reports push messages, and loads the point balance, personalized data and titles, and requests
 * one-time codes. Most workers put the answer into the state and ignore failures. The one for
 * codes stores nothing and hands its token or error to the caller's callbacks instead.
 */
import { call, put, select } from 'typed-redux-saga';
import { InboxApi } from '@/services/account/InboxApi';
import { UserApi } from '@/services/account/UserApi';
import { commerceLanguage } from '@/services/http/language';
import { createLatestGuard } from '@/utils/createLatestGuard';
import { ignoringErrors } from '../base/ignoringErrors';
import BaseActions, { userId, UserType } from '../base/slice';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import AccountActions from './slice';

type Action<Name extends keyof typeof AccountActions> = ReturnType<(typeof AccountActions)[Name]>;

export const postInboxTracking = ignoringErrors(function* ({ msgIds, status, batchKey }: Action<'postInboxTracking'>) {
  const { isLogin } = yield* select(({ base }: RootState) => base);
  // `campaign_id` is left out entirely if there is no batch key.
  yield* call(InboxApi.postInboxTracking, {
    msgIds,
    status,
    inboxType: isLogin ? 'PERSONAL' : 'BROADCAST',
    ...(batchKey && { campaign_id: batchKey }),
  });
});

export const getMemberPointBalance = ignoringErrors(function* ({ isSilent }: Action<'getMemberPointBalance'>) {
  const user = yield* select(userId);
  // Other kinds of users have no balance to load, so no request is sent for them.
  if (user !== UserType.current) return;
  yield* put(BaseActions.setMemberPointBalance(yield* call(UserApi.getMemberPointBalance, user, isSilent)));
});

const requests = createLatestGuard();

export const getPersonalizedData = ignoringErrors(function* ({ callBack }: Action<'getPersonalizedData'>) {
  // Must come before the request, so that the order of the starts decides and not that of the
  // answers. If A starts before B but arrives after it, A is not stored.
  const isNewest = requests.start('personalized data');
  const answer = yield* call(UserApi.getPersonalizedData);
  // An older answer lacks the stock alarms that have been set since.
  if (isNewest()) yield* put(AccountActions.getPersonalizedDataSuccess(answer));
  // Each caller gets the answer to its own request, even one that was too old to store. After a
  // failed request, the callback isn't called.
  callBack?.(answer.data);
});

const getUserTitleFieldOptions = ignoringErrors(function* () {
  const { fieldOptions } = yield* call(UserApi.getUserTitleFieldOptions);
  yield* put(AccountActions.setUserTitleFieldOptions(fieldOptions));
});

function* requestOtpToken(action: Action<'requestOtpToken'>) {
  const { requestType: type, target, countryCode, formId, getOTPSuccess, getOTPError } = action;
  const isForEmail = action.action === 'FORGOTTEN_PASSWORD_BY_EMAIL';
  const request = {
    action: action.action,
    type,
    target,
    ...(!isForEmail && { countryCode }),
    lang: commerceLanguage(),
  };
  // The callback is chosen inside the `try` but called after it. If `getOTPSuccess` itself threw
  // inside, the `catch` would also call `getOTPError`, and one request would report both results.
  let notifyCaller: () => void;
  try {
    // With a form ID, the code is requested for that registration form, otherwise by the general
    // request.
    const token = yield* call(() =>
      formId ? UserApi.requestRegisterOtpPassphrase(formId, request) : UserApi.requestOtpPassphrase(request),
    );
    notifyCaller = () => getOTPSuccess?.(token);
  } catch (error) {
    notifyCaller = () => getOTPError?.(error);
  }
  notifyCaller();
}

export const workers = {
  getUserTitleFieldOptions,
  postInboxTracking,
  getMemberPointBalance,
  getPersonalizedData,
  requestOtpToken,
} satisfies Workers<typeof AccountActions>;
