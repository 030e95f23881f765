/*
 * Answers questions about the current shopper from the app store. The state is read again at each
 * call, so the answers follow changes to the login and the profile.
 */
import AppStore from '@/store/AppStore';
import { checkIsVipAccount } from './MemberTierHelpers';

export const MemberType = { guest: 'guest', cashleaf: 'cashleaf', cashleafVIP: 'cashleafVIP' } as const;
export const MemberCardType = { cashleaf: 'cashleaf', cashleafVIP: 'cashleafVIP' } as const;

const getUserProfile = () => AppStore.getState().base.profileInfo;
/**
 * A profile without userGroups counts as a guest, whatever isLogin says; an empty list is enough
 * for a member.
 */
const getMemberType = (profile = getUserProfile()) => {
  if (!profile?.userGroups) return MemberType.guest;
  return checkIsVipAccount(profile) ? MemberType.cashleafVIP : MemberType.cashleaf;
};
const getMemberId = () => getUserProfile()?.loyaltyInformation?.memberNumber ?? '';

/** Data about the current shopper. Guests have no member or card number. */
const MemberUtils = {
  getUserProfile,
  // The strict comparison makes an unset flag count as logged out.
  isLogin: () => AppStore.getState().base.isLogin === true,
  getMemberType,
  // The VIP card needs both a card type and VIP membership; everyone else, guests included, gets
  // the ordinary one.
  getMemberCardType: () =>
    getUserProfile()?.loyaltyInformation?.cardType && getMemberType() === MemberType.cashleafVIP
      ? MemberCardType.cashleafVIP
      : MemberCardType.cashleaf,
  getMemberId,
  getMemberNumber: getMemberId,
  getCardNumber: () => getUserProfile()?.loyaltyInformation?.cardNumber ?? '',
};
export default MemberUtils;
