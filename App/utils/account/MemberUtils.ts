import type { Profile } from '@/services/account/records';
import AppStore from '@/store/AppStore';

export const MemberType = { guest: 'guest', cashleaf: 'cashleaf', cashleafVIP: 'cashleafVIP' } as const;
export const MemberCardType = { cashleaf: 'cashleaf', cashleafVIP: 'cashleafVIP' } as const;

export const checkIsVipAccount = (profile?: Profile) =>
  profile?.userGroups?.some(({ uid }) => uid === 'vip' || uid === 'elite') ?? false;

/** The segment of the marketing system that the highest tier has. */
const DIAMOND_SEGMENT = '11';
export const checkIsDiamondAccount = (profile?: Profile) =>
  profile?.userGroups?.some(
    ({ uid, crmSegmentCodes }) => uid === 'diamond' && crmSegmentCodes?.includes(DIAMOND_SEGMENT),
  ) ?? false;

/** "12,345.6"; what is no number stays as it is. */
export const formatNumberWithComma = (value: number | string) =>
  Number.isNaN(Number(value)) ? value : Number(value).toLocaleString('en-US');

const getUserProfile = () => AppStore.getState().base.profileInfo;
const getMemberType = (profile = getUserProfile()) => {
  if (!profile?.userGroups) return MemberType.guest;
  return checkIsVipAccount(profile) ? MemberType.cashleafVIP : MemberType.cashleaf;
};
const getMemberId = () => getUserProfile()?.loyaltyInformation?.memberNumber ?? '';

/** Who is shopping; a guest has no numbers. */
const MemberUtils = {
  getUserProfile,
  /** A logout leaves an empty profile behind. */
  isLogin: () => Boolean(getUserProfile()?.uid),
  getMemberType,
  getMemberCardType: () =>
    getUserProfile()?.loyaltyInformation?.cardType && getMemberType() === MemberType.cashleafVIP
      ? MemberCardType.cashleafVIP
      : MemberCardType.cashleaf,
  getMemberId,
  getMemberNumber: getMemberId,
  getCardNumber: () => getUserProfile()?.loyaltyInformation?.cardNumber ?? '',
};
export default MemberUtils;
