import { useCloseOnBack } from '@/components/kit/useCloseOnBack';
import { CashleafQrcode } from './LazyCode';

interface Props {
  comeFrom?: 'maintainPage';
  closeQrCode: () => void;
}

/** The member's code, which they may need at a till while the online shop is closed or full. */
export function QueueItMemberQrPage(props: Props) {
  useCloseOnBack(props.closeQrCode);
  return <CashleafQrcode outerPage="queueItMemberQrPage" {...props} />;
}
