/*
 * Sorts a copy of the member's point entries by expiry date and words the earliest one as a
 * translated text with its amount and date.
 */
import { I18n } from '@/i18n';
import type { MemberPointBalance } from '@/services/account/records';
import { toTimestamp } from '@/utils/dates/clock';
import { dateFormat } from '@/utils/dates/dateFormat';

/** How many points expire first, and when; empty if none do. */
export function expiringPoints({ pointBalanceInformation, loyaltyInformation }: MemberPointBalance = {}) {
  const [first] = (pointBalanceInformation?.entries ?? []).toSorted(
    (one, other) => toTimestamp(one.expirationDate) - toTimestamp(other.expirationDate),
  );
  // A total balance of exactly 0 hides the text even if entries remain; an unknown balance does
  // not.
  if (!first || loyaltyInformation?.pointsBalance === 0) return '';
  return `${first.pointsBalance ?? 0} ${I18n.t('pointDetail.pointExpired', { n: dateFormat(first.expirationDate, 'DD/MM/yyyy') })}`;
}
