import type { GrabCouponInfo } from '@/services/coupons/records';
import type { CmsPage } from '@/services/product/pageRecords';
import { defineActions, mergeHandlers } from '../defineActions';

interface Answer {
  vouchers?: readonly GrabCouponInfo[];
}

const INITIAL_STATE = {
  /** A list is loading or a coupon is being claimed. No other coupon can be claimed meanwhile. */
  isLoadingApi: false,
  /** A list could not be loaded, and `grabCouponList` has not loaded since. */
  hasFailed: false,
  grabCouponList: [] as readonly GrabCouponInfo[],
  homeCouponList: [] as readonly GrabCouponInfo[],
  landingCouponList: [] as readonly GrabCouponInfo[],
  /** The coupon whose details are shown. */
  couponID: '',
  /** The title of the open coupon list. */
  headerTitle: '',
  /** The content of the main coupon sheet: "CatergorySheet" for a list, anything else for a single coupon. */
  pageName: '',
  /** The content of the coupon page; an empty list until it has loaded. */
  featuredBannerList: [] as CmsPage | readonly never[],
  /** A coupon has been claimed, or may have been, so the coupon lists must be reloaded. */
  grab: false,
};
export type GrabCouponState = typeof INITIAL_STATE;

const setters = {
  getGrabCouponListSuccess: ({ vouchers = [] }: Answer) => ({ hasFailed: false, grabCouponList: vouchers }),
  // A failure keeps the old list.
  getGrabCouponListFailure: () => ({ hasFailed: true }),
  getHomeCouponListSuccess: ({ vouchers = [] }: Answer) => ({ homeCouponList: vouchers }),
  getLandingCouponListSuccess: ({ vouchers = [] }: Answer) => ({ landingCouponList: vouchers }),
  setCouponId: (couponID: string) => ({ couponID }),
  setDetailsTitle: (headerTitle: string) => ({ headerTitle }),
  setPageName: (pageName: string) => ({ pageName }),
  isLoadingApi: (isLoadingApi: boolean) => ({ isLoadingApi }),
  getFeaturedBannerSuccess: (featuredBannerList: CmsPage) => ({ featuredBannerList }),
  setGrabAction: (grab: boolean) => ({ grab }),
} satisfies Record<string, (...args: never[]) => Partial<GrabCouponState>>;

const { creators, types, reducerOf } = defineActions({
  ...setters,
  getGrabCouponList: (sortBy: string) => ({ sortBy }),
  getLandingCouponList: (sortBy: string) => ({ sortBy }),
  assignCoupon: (couponID: string, grabbed?: boolean, onSuccess?: () => void, onFailure?: () => void) => ({
    couponID,
    grabbed,
    onSuccess,
    onFailure,
  }),
  getFeaturedBanner: () => ({}),
});
export default creators;
export const GrabCouponTypes = types;

export const reducer = reducerOf(INITIAL_STATE, mergeHandlers(setters));
