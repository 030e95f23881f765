import { useEffect } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { NavigationService } from '@/navigation/NavigationService';
import { MemberCard } from './MemberCard';

interface Props {
  /** The page that it lies over, when it is not a screen of its own. */
  outerPage?: 'queueItMemberQrPage' | 'noNetworkPage';
  closeQrCode?: () => void;
}

export function CashleafQrcode({ outerPage, closeQrCode = () => NavigationService.goBack() }: Props) {
  useEffect(() => {
    // Visits of screens are reported by the navigation.
    if (outerPage)
      FAEventLogger.sendScreenViewEvent({
        screen_class: 'member',
        screen_name: 'member_qr code',
        content_group: 'member',
      });
  }, [outerPage]);
  return <MemberCard close={closeQrCode} />;
}
