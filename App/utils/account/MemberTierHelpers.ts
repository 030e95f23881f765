import { featureColors } from '@/components/theme/featureColors';
import { FeatureFlags } from '@/config/FeatureFlags';
import type { Profile } from '@/services/account/records';
import type { CustomerGroups } from '@/services/bank-offers/VopApi';
import { groupDigits } from '@/utils/text';
import { UserTier, UserType } from './UserTypeEnums';

export const checkIsVipAccount = (profile?: Profile) =>
  profile?.userGroups?.some(({ uid }) => uid === 'vip' || uid === 'elite') ?? false;

const isInSegment = (profile: Profile | undefined, group: string, segment: string) =>
  profile?.userGroups?.some(({ uid, crmSegmentCodes }) => uid === group && crmSegmentCodes?.includes(segment)) ?? false;

/** The marketing system has a separate segment for the highest tier. */
export const checkIsDiamondAccount = (profile?: Profile) => isInSegment(profile, 'diamond', '11');
/** Whether the bank has accepted the member's card for its offer. */
export const checkIsHsbcVopAccount = (profile?: Profile) => isInSegment(profile, 'CF_ZEZAZ', '101');

export function userTypeVirtualCardFace(profile?: Profile): UserTier {
  if (checkIsDiamondAccount(profile)) return UserTier.Diamond;
  return checkIsVipAccount(profile) ? UserTier.VIP : UserTier.Normal;
}

export function returnVirtualCardfaceUrl({ preferencesInformation = {} }: Profile = {}) {
  return preferencesInformation.cardfaceImageUrl || preferencesInformation.defaultCardfaceImageUrl || '';
}

interface Gradient {
  colors: readonly string[];
  start: { x: number; y: number };
  end: { x: number; y: number };
  locations?: readonly number[];
}
const DOWN = { start: { x: 0.5, y: 0 }, end: { x: 0.5, y: 1 } };
const { memberLabel } = featureColors;
const LABELS: Readonly<Record<UserTier, Gradient>> = {
  [UserTier.Diamond]: { colors: memberLabel.diamond, ...DOWN, locations: [0, 0.32, 0.45, 0.75, 1] },
  [UserTier.VIP]: { colors: memberLabel.vip, ...DOWN, locations: [0, 0.7, 0.85, 0.95, 1] },
  [UserTier.Normal]: {
    colors: memberLabel.basic,
    start: { x: 0.7, y: 0 },
    end: { x: 0.3, y: 1 },
    locations: [0.0366, 0.8529],
  },
};

/** Background of the label that marks a member as staff. */
export const staffLabelColor = (profile?: Profile): Gradient =>
  FeatureFlags.enableVirtualCardFace()
    ? LABELS[userTypeVirtualCardFace(profile)]
    : { colors: memberLabel.plain, start: { x: 0, y: 0 }, end: { x: 0.5, y: 1 } };

/** The marketing system's segments for staff and their spouses. */
const STAFF_SEGMENT = '54';
const SPOUSE_SEGMENT = '55';

/** Whether a member gets the staff discount, and whether as staff or as a spouse. */
export function getCustomerGroup(member?: CustomerGroups): UserType {
  const codes = new Set(member?.userGroups?.flatMap(({ crmSegmentCodes = [] }) => crmSegmentCodes));
  const isFamily = codes.has(STAFF_SEGMENT) || codes.has(SPOUSE_SEGMENT);
  const isEligible = codes.has('51') || codes.has('52') || (codes.has('56') && codes.has('101'));
  if (!isEligible || !isFamily) return UserType.NonStaff;
  return codes.has(STAFF_SEGMENT) ? UserType.Staff : UserType.Spouse;
}

/** Formats a number as "12,345.6"; any other text is returned unchanged. */
export const formatNumberWithComma = (value: number | string) =>
  Number.isNaN(Number(value)) ? value : Number(value).toLocaleString('en-US');

/** Formats an amount as "$1,000.5", or the value of points as "= HK$1,000.5". */
export function formatMoneyWithCommaAndDollar(amount = '', isEqual = false) {
  if (!amount) return ' -';
  const [units, decimals] = amount.replace(/[^\d.]/g, '').split('.');
  const grouped = groupDigits(String(BigInt(units || 0)));
  const number = decimals === undefined ? grouped : `${grouped}.${decimals}`;
  if (!isEqual) return `$${number}`;
  return `= HK$${FeatureFlags.enableVirtualCardFace() ? '' : ' '}${number}`;
}
