import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { GrabCouponInfo } from '@/services/coupons/records';
import type { CmsPage } from '@/services/product/pageRecords';
import { toTimestamp } from '@/utils/dates/clock';

/** The kinds of discount. They are also the translation keys of the section titles. */
export const DiscountType = {
  ORDER_DISCOUNT: 'ORDER_DISCOUNT',
  BRAND_COUPON: 'BRAND_COUPON',
  FREE_DELIVERY: 'FREE_DELIVERY',
  PRODUCT_COUPON: 'PRODUCT_COUPON',
} as const;

/** The slots of the coupon page that its editors fill. */
export const LandingComponentPosition = {
  GrabCouponBanner: 'GrabCouponFeaturedBanner',
  GrabCouponBannerCarousel: 'GrabCouponFeaturedBannerCarousel',
} as const;

/** Where the shopper was, as named in analytics. */
export const GrabCouponPage = {
  LANDING_PAGE: 'LandingPage',
  LANDING_PAGE_CAROUSELL: 'LandingPage_carousell',
  COUPON_DETAILS_PAGE: 'CouponDetailsPage',
  HOME_PAGE_COUPON_ZONE: 'HomepageCouponZone',
  HOMEPAGE_HERO_BANNER: 'HomepageHeroBanner',
  HOMEPAGE_ICON: 'HomepageIcon',
  PROMOTION: 'Promotion',
  ECOUPON: 'eCoupon',
} as const;

const DAY = 86_400_000;
const WEEK = 7;
const daysUntil = (date: string) => Math.trunc((toTimestamp(date) - Date.now()) / DAY);

/** Marks a coupon as new or, if it is not, as expiring soon. */
export function remarkTag({ startDate, couponCreationDate, endDate }: GrabCouponInfo) {
  const beginDate = startDate ?? couponCreationDate;
  if (beginDate) {
    const days = daysUntil(beginDate);
    if (days >= -WEEK && days <= 0) return I18n.t('grabCoupon_status_new');
  }
  const remainingTime = toTimestamp(endDate ?? null) - Date.now();
  return remainingTime > 0 && remainingTime < WEEK * DAY ? I18n.t('grabCoupon_status_expiring') : undefined;
}

const sections: Readonly<
  Record<string, { name: string; icon: Extract<keyof typeof Images, `grabCoupon_${string}`> } | undefined>
> = {
  ORDER_DISCOUNT: { name: 'OrderDiscount', icon: 'grabCoupon_order_discount' },
  BRAND_COUPON: { name: 'BrandCoupon', icon: 'grabCoupon_brand' },
  FREE_DELIVERY: { name: 'FreeDelivery', icon: 'grabCoupon_delivery_car' },
  PRODUCT_COUPON: { name: 'ProductCoupon', icon: 'grabCoupon_cart' },
};
export const getSectionIcon = (type = '') => Images[sections[type]?.icon ?? 'grabCoupon_cart'];
export const getSectionName = (type = '') => sections[type]?.name ?? '';

type Slots = NonNullable<NonNullable<CmsPage['contentSlots']>['contentSlot']>;

export const getComponentData = (slots: Slots | undefined, position: string) =>
  slots?.find((slot) => slot.position === position)?.components?.component;

/** The banner of the coupon page and its carousel, if the page has them. */
export function getContentSlots(page: CmsPage | readonly never[]): Slots {
  if (!('template' in page) || !page.template) return [];
  const slots = page.contentSlots?.contentSlot ?? [];
  return Object.values(LandingComponentPosition).flatMap(
    (position) => slots.find((slot) => slot.position === position) ?? [],
  );
}
