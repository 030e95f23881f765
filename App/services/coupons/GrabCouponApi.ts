import { get, getPublic, send, userPath } from '@/services/http/commerce';
import type { CmsPage } from '@/services/product/pageRecords';
import type { GrabCouponInfo } from './records';

interface Asked {
  userID: string;
}

/** Coupons that members can collect. */
export const GrabCouponApi = {
  /** `sortBy` is "all", or "homePage" or "feature" for the coupons shown in those places. */
  getGrabCouponList: ({ userID, sortBy }: Asked & { sortBy: string }) =>
    get<{ vouchers?: readonly GrabCouponInfo[] }>(userPath(userID, 'grabCoupons'), {
      sortBy,
      fields: 'FULL',
      $config: { action: '获取grabCoupon列表' },
    }),
  assignCoupon: ({ userID, couponID }: Asked & { couponID: string }) =>
    send('post', userPath(userID, 'grabCoupons', couponID)),
  getFeaturedBanner: () =>
    getPublic<CmsPage>(['cms', 'pages'], {
      pageType: 'ContentPage',
      pageLabelOrId: '/grab-coupon',
      curr: 'HKD',
      $config: { action: 'Get Feature Banner' },
    }),
};
