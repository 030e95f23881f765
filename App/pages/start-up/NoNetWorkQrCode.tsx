import { CashleafQrcode, MemberCard } from '@/components/account/LazyCode';
import { useCloseOnBack } from '@/components/kit/useCloseOnBack';
import { FeatureFlags } from '@/config/FeatureFlags';

/** The member's card for the till, available offline. */
export function NoNetWorkQrCode({ clickGoBack }: { clickGoBack: () => void }) {
  useCloseOnBack(clickGoBack);
  return FeatureFlags.enableVirtualCardFace() ? (
    <CashleafQrcode outerPage="noNetworkPage" closeQrCode={clickGoBack} />
  ) : (
    <MemberCard close={clickGoBack} />
  );
}
