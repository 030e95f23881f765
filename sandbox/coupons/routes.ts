import { K7_SCHEMA } from '../../App/config/schemas';
import { forbidden, type Members } from '../account/members';
import type { Hosts } from '../app';
import { now } from '../clock';
import { languageOf } from '../language';
import { sendImage } from '../product/media';
import { couponsToCollect } from './grab';
import { howToPicture, sizeOfHowTo } from './howTo';
import { recordCollectedCoupon, findCoupon, hasCollected, isCouponExpired, walletOf } from './wallet';

const COUPON_GONE = { EN: 'The last one has just gone.', ZT: '優惠券剛剛派完。' };
const COUPON_OWNED = { EN: 'You already have this coupon.', ZT: '你已領取此優惠券。' };
const COUPON_EXPIRED = { EN: 'This coupon has ended.', ZT: '此優惠券已過期。' };

/** Members' wallets, and the coupons that they can collect. */
export function couponRoutes({ commerce }: Hosts, { caller, only }: Members) {
  const shop = commerce.basePath(`${K7_SCHEMA}/users/:user`);
  for (const language of ['EN', 'ZT'] as const) {
    commerce.get(`/medias/coupons/how-${language}.svg`, (c) =>
      sendImage(c, howToPicture('coupon', language), sizeOfHowTo('coupon')),
    );
    commerce.get(`/medias/coupons/how-voucher-${language}.svg`, (c) =>
      sendImage(c, howToPicture('voucher', language), sizeOfHowTo('voucher')),
    );
  }
  shop.get(
    '/couponsVouchers',
    only((c, member) => c.json({ vouchers: walletOf(member, languageOf(c)) })),
  );
  shop.get('/grabCoupons', (c) => {
    const member = caller(c);
    if (member === 'expired') return forbidden(c);
    const place = c.req.query('sortBy') ?? 'all';
    return c.json({
      vouchers: couponsToCollect(languageOf(c), member).filter((coupon) => place === 'all' || place in coupon),
    });
  });
  shop.post(
    '/grabCoupons/:code',
    only((c, member) => {
      const coupon = findCoupon(c.req.param('code') ?? '');
      const refuse = (why: typeof COUPON_GONE) => c.json({ errors: [{ message: why[languageOf(c)] }] }, 400);
      if (!coupon?.collect || coupon.collect.isGone) return refuse(COUPON_GONE);
      if (hasCollected(coupon, member)) return refuse(COUPON_OWNED);
      if (isCouponExpired(coupon)) return refuse(COUPON_EXPIRED);
      recordCollectedCoupon(coupon, member);
      return c.json({});
    }),
  );
  shop.get(
    '/crmaccountbalance/:type',
    only((c, { staffAllowance = 0 }) =>
      c.json({ entries: [{ accountId: '1923', calculatedBalance: staffAllowance }] }),
    ),
  );
  shop.post(
    '/zuduvouchers/qrcode',
    only(async (c, member) => {
      const { voucherCode } = await c.req.json<{ voucherCode?: string }>();
      const voucher = walletOf(member, languageOf(c)).find((one) => one.voucherCode === voucherCode);
      const isReady = voucher?.status === 'READY';
      // Each request creates a new code, so that old ones are worthless.
      return c.json({
        qrcode: isReady ? `LM${voucher.voucherCode}-${now().toString(36)}` : '',
        expired: !isReady,
      });
    }),
  );
}
