import type { Member } from '../account/members';
import { localTime, midnightAfterStart } from '../clock';
import { bannerPath } from '../home/expand';
import type { Language } from '../language';
import { productPath } from '../product/media';
import { coupons, couponRecord, hasCollected, isCouponExpired } from './wallet';

const TERMS = {
  EN: '<p>One for each member and order. It cannot be exchanged for cash.</p>',
  ZT: '<p>每位會員每張訂單限用一張，不可兌換現金。</p>',
};

/** The coupons that can be collected, and whether this member already has them. */
export const couponsToCollect = (language: Language, member?: Member) =>
  coupons.flatMap((coupon) => {
    if (!coupon.collect || isCouponExpired(coupon)) return [];
    const { kind, banner, daysOld = 0, product, isGone: _, ...places } = coupon.collect;
    const startDate = localTime(midnightAfterStart(-daysOld));
    const picture = { url: bannerPath(banner, language) };
    return {
      ...couponRecord(coupon, language, member),
      ...places,
      discountType: kind,
      brandCode: coupon.brand,
      image: product && { url: productPath(product, 0) },
      grabbed: hasCollected(coupon, member),
      startDate,
      couponCreationDate: startDate,
      terms: TERMS[language],
      multiLangImages: picture,
      featureImage: picture,
      ...(kind === 'FREE_DELIVERY' && { couponPLP: '/c/1' }),
    };
  });
