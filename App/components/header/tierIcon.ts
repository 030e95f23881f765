import { FeatureFlags } from '@/config/FeatureFlags';
import { Images } from '@/images';
import type { Profile } from '@/services/account/records';
import { checkIsDiamondAccount, checkIsVipAccount } from '@/utils/account/MemberTierHelpers';

export function tierIcon(profile: Profile) {
  if (checkIsDiamondAccount(profile) && FeatureFlags.enableDiamondLayout()) return Images.diamondIconLottieView;
  return checkIsVipAccount(profile) ? Images.vipIconLottieView : Images.cfIconLottieView;
}
