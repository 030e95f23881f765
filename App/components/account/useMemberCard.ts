import { useSelector } from 'react-redux';
import { FeatureFlags } from '@/config/FeatureFlags';
import type { RootState } from '@/store/reducers';
import { checkIsDiamondAccount, checkIsVipAccount, formatNumberWithComma } from '@/utils/account/MemberTierHelpers';

/** What a member's card tells, in whatever form it is drawn. The app has it at hand: it asks no server. */
export function useMemberCard() {
  const profile = useSelector(({ base }: RootState) => base.profileInfo);
  const balance = useSelector(({ base }: RootState) => base.memberPointBalance?.pointBalanceInformation);
  const { memberNumber = '', cardNumber = '' } = profile?.loyaltyInformation ?? {};
  const isDiamond = checkIsDiamondAccount(profile) && FeatureFlags.enableDiamondLayout();
  return {
    profile,
    memberNumber,
    /** What a scanner reads. */
    cardNumber,
    tier: isDiamond ? 'diamond' : checkIsVipAccount(profile) ? 'vip' : 'basic',
    /** A dash until they are known, so that a late answer does not look like lost points. */
    points: balance ? formatNumberWithComma(Math.trunc(Number(balance.overallPointsBalance)) || 0) : '-',
    /** What the points are worth, as the server writes it. */
    worth: balance?.overallAllowRedeemMoney?.formattedValue,
  } as const;
}
