import { useCloseOnBack } from '@/components/kit/useCloseOnBack';
import { CashleafQrcode } from './LazyCode';

interface Props {
  comeFrom?: 'maintainPage';
  closeQrCode: () => void;
}

/** Members may be standing at a till while the shop is closed or full. */
export function QueueItMemberQrPage(props: Props) {
  useCloseOnBack(props.closeQrCode);
  return <CashleafQrcode outerPage="queueItMemberQrPage" {...props} />;
}
