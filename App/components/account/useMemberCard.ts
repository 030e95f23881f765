import { useSelector } from 'react-redux';
import { FeatureFlags } from '@/config/FeatureFlags';
import type { RootState } from '@/store/reducers';
import { checkIsDiamondAccount, checkIsVipAccount, formatNumberWithComma } from '@/utils/account/MemberTierHelpers';

/** The data of the member's card. It is read from the store, so it needs no request. */
export function useMemberCard() {
  const profile = useSelector(({ base }: RootState) => base.profileInfo);
  const balance = useSelector(({ base }: RootState) => base.memberPointBalance?.pointBalanceInformation);
  const { memberNumber = '', cardNumber = '' } = profile?.loyaltyInformation ?? {};
  const isDiamond = checkIsDiamondAccount(profile) && FeatureFlags.enableDiamondLayout();
  return {
    profile,
    memberNumber,
    /** The number in the QR code. */
    cardNumber,
    tier: isDiamond ? 'diamond' : checkIsVipAccount(profile) ? 'vip' : 'basic',
    /** A dash until the points have loaded, because 0 would look like lost points. */
    points: balance ? formatNumberWithComma(Math.trunc(Number(balance.overallPointsBalance)) || 0) : '-',
    /** The value of the points, as formatted by the server. */
    pointsValue: balance?.overallAllowRedeemMoney?.formattedValue,
  } as const;
}
