import type { Context } from 'hono';
import { billOf } from '../../cart/bill';
import type { Cart } from '../../cart/carts';
import { refuse, type Register } from '../../cart/lines';
import { cartRecord } from '../../cart/record';
import { isBeforeCutoff, isValidForAny } from '../../coupons/goods';
import { couponRecord, coupons, findCoupon, couponStatusOf, type Coupon } from '../../coupons/wallet';
import { languageOf } from '../../language';
import { paymentModes } from '../../payment/modes';
import { bankOfferRecord, bankOffers, goesWithOffer } from './bankOffers';
import data from './data.json';

/** The error code if a coupon is not valid for a cart. */
function faultOf(cart: Cart, coupon?: Coupon) {
  const status = coupon && couponStatusOf(coupon, cart.owner);
  // A coupon that has to be collected can't be used before that.
  if (!coupon || status === 'INVALID') return 'E180001';
  if (status !== 'READY') return 'E180011';
  if (!isBeforeCutoff(coupon)) return 'E180013';
  if (!isValidForAny(coupon, cart.lines)) return 'E180012';
  return billOf(cart).goodsFor(coupon) < (coupon.from ?? 0) ? 'E180010' : undefined;
}

/** Routes for everything that lowers a cart's price or pays for it. */
export function checkoutOfferRoutes(on: Register) {
  const codeIn = async (c: Context) => (await c.req.json<{ code?: string }>()).code ?? '';
  const couponRecords = (c: Context, cart: Cart, list: readonly Coupon[]) =>
    list.map((coupon) => couponRecord(coupon, languageOf(c), cart.owner));

  /** Only one promotion can be applied to an order, so it replaces another. */
  const addCode = (cart: Cart, { type, voucherCode }: Coupon) => {
    const otherCodes = cart.codes.filter(
      (code) => type !== 'COUPON' || findCoupon(code, cart.owner)?.type !== 'COUPON',
    );
    cart.codes = [...otherCodes, voucherCode];
  };
  const applyCoupon = async (c: Context, cart: Cart) => {
    const coupon = findCoupon(await codeIn(c), cart.owner);
    const fault = faultOf(cart, coupon);
    if (fault || !coupon) return refuse(c, { msgCode: fault ?? '' });
    if (cart.codes.includes(coupon.voucherCode)) return refuse(c, { msgCode: 'E180052' });
    addCode(cart, coupon);
    return c.json({ status: 'success', data: cartRecord(cart, languageOf(c)).appliedVoucherDetails });
  };
  const removeCoupon = (c: Context, cart: Cart) => {
    const coupon = findCoupon(c.req.param('code') ?? '', cart.owner);
    cart.codes = cart.codes.filter((code) => code !== coupon?.voucherCode);
    return c.json({});
  };
  for (const kind of ['promotioncodes', 'vouchers']) {
    on('POST', `/${kind}`, applyCoupon);
    on('DELETE', `/${kind}/:code`, removeCoupon);
  }

  const isFor = (cart: Cart, coupon: Coupon) => coupon.isOffered && !faultOf(cart, coupon);
  on('GET', '/autocoupons', (c, cart) => {
    const validated = coupons.filter(
      ({ voucherCode, isTyped }) =>
        cart.validated?.includes(voucherCode) || (isTyped && cart.codes.includes(voucherCode)),
    );
    const available = coupons.filter((coupon) => isFor(cart, coupon));
    const unavailable = coupons.filter((coupon) => coupon.isOffered && !isFor(cart, coupon));
    return c.json({
      validatedCoupons: couponRecords(c, cart, validated),
      availableCoupons: couponRecords(c, cart, available),
      unavailableCoupons: couponRecords(c, cart, unavailable),
    });
  });
  on('POST', '/autocoupons', (c, cart) => {
    const best = coupons.find((coupon) => coupon.isAutomatic && isFor(cart, coupon));
    if (!best || billOf(cart).coupons.length) return c.json({});
    addCode(cart, best);
    return c.json(couponRecord(best, languageOf(c), cart.owner));
  });
  on('POST', '/validatedcoupons', async (c, cart) => {
    const coupon = findCoupon(await codeIn(c), cart.owner);
    const fault = faultOf(cart, coupon);
    if (fault || !coupon) return refuse(c, { msgCode: fault ?? '' });
    if (coupon.isOffered) return refuse(c, { msgCode: 'E180052' });
    cart.validated = [...new Set([...(cart.validated ?? []), coupon.voucherCode])];
    return c.json(couponRecord(coupon, languageOf(c), cart.owner));
  });
  on('DELETE', '/validatedcoupons/:code', (c, cart) => {
    const coupon = findCoupon(c.req.param('code') ?? '', cart.owner);
    cart.validated = cart.validated?.filter((code) => code !== coupon?.voucherCode);
    return c.json({});
  });

  on('GET', '/bankoffers', (c, cart) =>
    c.json({
      bankDayPromotions: bankOffers
        .filter(({ type }) => [type, undefined].includes(c.req.query('type')))
        .map((offer) => bankOfferRecord(offer, cart, languageOf(c))),
    }),
  );
  on('POST', '/bankoffers/:uid', (c, cart) => {
    const offer = bankOffers.find(({ uid, isBanner }) => `${c.req.param('uid')}-`.startsWith(`${uid}-`) && !isBanner);
    if (!offer) return refuse(c, { msgCode: 'E130001' });
    const record = bankOfferRecord(offer, cart, languageOf(c));
    if (record.needEnrollment && !record.isEnrolled) return refuse(c, { msgCode: 'E130002' });
    const missingAmount = (offer.from ?? 0) - billOf(cart).goods;
    if (missingAmount > 0) {
      const message = data.spendMore[languageOf(c)].replace('{amount}', missingAmount.toFixed(2));
      return refuse(c, { msgCode: 'E130003', message });
    }
    cart.bankOffer = offer.uid;
    return c.json({ uid: offer.uid, appliedBankDayPromotions: [record] });
  });
  for (const path of ['/bankoffers', '/bankoffers/:uid'])
    on('DELETE', path, (c, cart) => {
      cart.bankOffer = undefined;
      return c.json({ success: true });
    });

  /** A cart below the minimum of its bank offer keeps the offer, which applies again once the minimum is reached. */
  const isBankOfferApplied = (cart: Cart) => billOf(cart).bank.offer !== undefined;
  on('GET', '/paymentmodes', (c, cart) =>
    c.json({
      // A bank offer is only valid with some payment methods.
      paymentModes: paymentModes(languageOf(c)).map((mode) => ({
        ...mode,
        dimmed: isBankOfferApplied(cart) && !goesWithOffer(cart, mode.code),
      })),
    }),
  );
  on('PUT', '/paymentmodes', async (c, cart) => {
    const { payMode, enroll } = await c.req.json<{ payMode?: string; enroll?: boolean }>();
    // Otherwise, the offer would apply again with a payment method that it excludes.
    if (!isBankOfferApplied(cart) && !goesWithOffer(cart, payMode)) cart.bankOffer = undefined;
    cart.payMode = payMode;
    cart.usesLinkedCard = enroll;
    return c.json({});
  });

  on('PUT', '/points', async (c, cart) => {
    const amount = Number((await c.req.json<{ amount?: string }>()).amount);
    const most = billOf(cart).mostPoints;
    if (!(amount > 0) || amount > most) return refuse(c, { msgCode: 'E115032' });
    cart.points = Math.floor(amount);
    return c.json({ pointsPerDollar: data.pointsPerDollar });
  });
  on('DELETE', '/points', (c, cart) => {
    cart.points = 0;
    return c.json({});
  });
}
