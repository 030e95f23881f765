import { K7_SCHEMA } from '../../App/config/schemas';
import type { Members } from '../account/members';
import type { Hosts } from '../app';
import { languageOf } from '../language';
import { walletOf } from '../offers/wallet';

/** What members have in their wallets. */
export function coupons({ commerce }: Hosts, { only }: Members) {
  const shop = commerce.basePath(`${K7_SCHEMA}/users/:user`);
  shop.get(
    '/couponsVouchers',
    only((c, member) => c.json({ vouchers: walletOf(member, languageOf(c)) })),
  );
  shop.get(
    '/crmaccountbalance/:type',
    only((c) => c.json({ entries: [{ accountId: '1923', calculatedBalance: 320 }] })),
  );
  shop.post(
    '/zuduvouchers/qrcode',
    only(async (c, member) => {
      const { voucherCode } = await c.req.json<{ voucherCode?: string }>();
      const voucher = walletOf(member, languageOf(c)).find((one) => one.voucherCode === voucherCode);
      const isReady = voucher?.status === 'READY';
      return c.json({ qrcode: isReady ? `LM${voucher.voucherCode}` : '', expired: !isReady });
    }),
  );
}
