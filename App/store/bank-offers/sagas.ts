import { call, put, select } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import { type CustomerGroups, VopApi } from '@/services/bank-offers/VopApi';
import type { ApiError } from '@/services/http/options';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import VopActions from './slice';

/** The group of those who have signed up for the card offer, and its code for those whose card has been accepted. */
const OFFER = { uid: 'CF_ZEZAZ', accepted: '101' };

/** Learns whether the member is staff, and whether they have signed up for the bank's card offer. */
function* checkCustomerGroups({ param, success }: ReturnType<typeof VopActions.checkCustomerGroups>) {
  const isCovered = param?.comeFrom !== 'home';
  if (isCovered) Loading.show(true, true);
  let groups: CustomerGroups;
  try {
    groups = yield* call(VopApi.checkCustomerGroups);
  } catch (error) {
    alertError({ content: (error as ApiError).message ?? I18n.t('unknowException') });
    return;
  } finally {
    if (isCovered) Loading.hidden();
  }
  const { buConfig } = yield* select(({ base }: RootState) => base);
  const staff = String(buConfig?.BANK_PROMOTION?.STAFF_DISCOUNT_SEGMENT ?? '').split(',');
  const { userGroups = [] } = groups;
  yield* put(VopActions.setCustomerGroups(groups));
  yield* put(
    VopActions.setIsStaff(
      userGroups.some(({ crmSegmentCodes }) => crmSegmentCodes?.some((code) => staff.includes(code))),
    ),
  );
  yield* put(
    VopActions.setEnrolled(
      userGroups.some(({ uid, crmSegmentCodes }) => uid === OFFER.uid && crmSegmentCodes?.includes(OFFER.accepted)),
    ),
  );
  success?.(groups);
}

export const workers = { checkCustomerGroups } satisfies Workers<typeof VopActions>;
