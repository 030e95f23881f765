import { CashleafQrcode } from './CashleafQrcode';

/** Members may be standing at a till while the shop is closed or full. */
export const QueueItMemberQrPage = ({ closeQrCode }: { closeQrCode: () => void }) => (
  <CashleafQrcode outerPage="queueItMemberQrPage" closeQrCode={closeQrCode} />
);
