import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { CouponDetailSheet } from '@/components/coupons/CouponDetailSheet';
import AppStore from '@/store/AppStore';
import GrabCouponActions from '@/store/coupons/grabSlice';
import type { RootState } from '@/store/reducers';
import { CategorySheet } from './CategorySheet';

/** The coupons of one type or a single coupon, depending on the Redux store. The sheet loads them itself. */
export function GrabCouponMainBottomSheet() {
  const pageName = useSelector(({ grabCoupon }: RootState) => grabCoupon.pageName);
  const headerTitle = useSelector(({ grabCoupon }: RootState) => grabCoupon.headerTitle);
  useEffect(() => void AppStore.dispatch(GrabCouponActions.getGrabCouponList('all')), []);
  return pageName === 'CatergorySheet' ? (
    <CategorySheet title={headerTitle} comeFrom="grabCouponMain" />
  ) : (
    <CouponDetailSheet comeFrom="grabCouponMain" />
  );
}
