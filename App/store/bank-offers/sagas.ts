import { call, put, select, type SagaGenerator } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import { UserApi } from '@/services/account/UserApi';
import { CARD_OFFER, VopApi } from '@/services/bank-offers/VopApi';
import type { ApiError } from '@/services/http/options';
import { createLatestGuard } from '@/utils/createLatestGuard';
import { getCreditCardList } from '../account/cards';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import VopActions from './slice';

type Action<Name extends keyof typeof VopActions> = Omit<ReturnType<(typeof VopActions)[Name]>, 'type'>;

/** Segment code of a member's card-offer group once their card has been accepted. */
const ACCEPTED_SEGMENT = '101';

const alertFailure = (error: unknown) =>
  alertError({ content: (error as ApiError).message ?? I18n.t('unknowException') });

/** The error passed on for an empty answer, so that callers stop waiting. */
const NO_ANSWER: ApiError = { message: '' };
const isEmpty = (answer?: object) => !answer || !Object.keys(answer).length;

/** Shows the loading overlay while a request runs. Returns undefined after a failure, which `fail` has handled. */
function* requestWithLoader<Answer extends object>(
  send: () => Promise<Answer>,
  fail: (error: unknown) => void = alertFailure,
  cover: (() => void) | false = () => Loading.show(true, true),
): SagaGenerator<Answer | undefined> {
  if (cover) cover();
  try {
    return yield* call(send);
  } catch (error) {
    fail(error);
    return undefined;
  } finally {
    if (cover) Loading.hidden();
  }
}
/** On the home page, these requests run without the overlay. */
const loaderFor = (param?: { comeFrom?: string }) => param?.comeFrom !== 'home' && (() => Loading.show(true, true));

/** Finds out whether the member is staff, and whether they are enrolled for the bank's card offer. */
function* checkCustomerGroups({ param, success }: Partial<Action<'checkCustomerGroups'>> = {}) {
  const { profileInfo } = yield* select(({ base }: RootState) => base);
  const loadGroups = async () => {
    // The platform knows a member's groups only after their profile has been requested.
    if (!profileInfo?.uid) await UserApi.getProfile('current');
    return VopApi.checkCustomerGroups();
  };
  const groups = yield* requestWithLoader(loadGroups, alertFailure, loaderFor(param));
  if (!groups) return;
  const { buConfig } = yield* select(({ base }: RootState) => base);
  const staff = String(buConfig?.BANK_PROMOTION?.STAFF_DISCOUNT_SEGMENT ?? '')
    .split(',')
    .filter(Boolean);
  const { userGroups = [] } = groups;
  const isStaff = userGroups.some(({ crmSegmentCodes }) => crmSegmentCodes?.some((code) => staff.includes(code)));
  const isEnrolled = userGroups.some(
    ({ uid, crmSegmentCodes }) => uid === CARD_OFFER && crmSegmentCodes?.includes(ACCEPTED_SEGMENT),
  );
  yield* put(VopActions.setCustomerGroups(groups));
  yield* put(VopActions.setIsStaff(isStaff));
  yield* put(VopActions.setEnrolled(isEnrolled));
  success?.(groups);
}

function* getCrmAccountBalance({ param, success }: Action<'getCrmAccountBalance'>) {
  const type = param?.accountType ?? 'STAFF_DISCOUNT_BALANCE';
  const balance = yield* requestWithLoader(() => VopApi.getCrmAccountBalance(type), alertFailure, loaderFor(param));
  if (balance && !isEmpty(balance)) success?.(balance);
}

function* getVOPCommunityURL({ success, failure }: Action<'getVOPCommunityURL'>) {
  const { url } = (yield* requestWithLoader(VopApi.getVOPCommunityURL)) ?? {};
  if (url) success?.(url);
  else failure?.(NO_ANSWER);
}

const requests = createLatestGuard<'code'>();

function* requestVopOTP({ param, success, failure }: Action<'requestVopOTP'>) {
  const isNewest = requests.start('code');
  const cover = param?.comeFrom === 'SMSVerify' && Loading.showWater;
  const request = yield* requestWithLoader(VopApi.requestVopOTP, (error) => failure?.(error), cover);
  if (!request) return;
  // The token of an earlier request doesn't match the newest code.
  if (isNewest()) yield* put(VopActions.setOtpRequestSuccess(request));
  if (isEmpty(request)) failure?.(NO_ANSWER);
  else success?.(request);
}

function* updateCF({ param: { CID, EUID, UID }, success, failure }: Action<'updateCF'>) {
  if (!CID || !EUID || !UID) return;
  Loading.show(true, true);
  try {
    yield* call(VopApi.updateCF, { CID, EUID, UID });
  } catch (error) {
    failure?.(error);
    return;
  } finally {
    Loading.hidden();
  }
  success?.();
}

function* checkVopOTP({ param, success, failure, reset }: Action<'checkVopOTP'>) {
  const answer = yield* requestWithLoader(
    () => VopApi.checkVopOTP(param).finally(reset),
    (error) => failure?.(error),
  );
  if (!answer || !success) return;
  if (isEmpty(answer)) {
    failure?.(NO_ANSWER);
    return;
  }
  yield* checkCustomerGroups();
  yield* getCreditCardList();
  success();
}

export const workers = {
  checkCustomerGroups,
  checkVopOTP,
  getCrmAccountBalance,
  getVOPCommunityURL,
  requestVopOTP,
  updateCF,
} satisfies Workers<typeof VopActions>;
