import { CashleafQrcode, MemberCard } from '@/components/account/LazyCode';
import { FeatureFlags } from '@/config/FeatureFlags';

/** The member's card, for a till in a place without a network. */
export const NoNetWorkQrCode = ({ clickGoBack }: { clickGoBack: () => void }) =>
  FeatureFlags.enableVirtualCardFace() ? (
    <CashleafQrcode outerPage="noNetworkPage" closeQrCode={clickGoBack} />
  ) : (
    <MemberCard close={clickGoBack} />
  );
