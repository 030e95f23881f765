import { CashleafQrcode } from './LazyCode';

interface Props {
  comeFrom?: 'maintainPage';
  closeQrCode: () => void;
}

/** Members may be standing at a till while the shop is closed or full. */
export const QueueItMemberQrPage = (props: Props) => <CashleafQrcode outerPage="queueItMemberQrPage" {...props} />;
