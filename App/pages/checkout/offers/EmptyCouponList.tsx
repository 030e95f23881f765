import { useEffect, useState, type ComponentProps } from 'react';
import { useSelector } from 'react-redux';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Notice } from '@/components/kit/Notice';
import { ListLoading } from '@/components/loading/ListLoading';
import AppStore from '@/store/AppStore';
import VipActions from '@/store/coupons/slice';
import type { RootState } from '@/store/reducers';

/** Loads the member's coupons and e-vouchers again. */
export function reloadCoupons(onFailure?: () => void) {
  const { ecouponEVoucherConfig } = AppStore.getState().base;
  AppStore.dispatch(
    VipActions.getCouponVoucherList(
      { validationUsage: 'CHECKOUT', excludeBUCode: ecouponEVoucherConfig?.excludeBuCode, isSkip3DotLoading: true },
      undefined,
      onFailure,
    ),
  );
}

/**
 * Says that the member has no coupons or e-vouchers. If they have not loaded yet, it first loads them, with a retry.
 */
export function EmptyCouponList(notice: Pick<ComponentProps<typeof Notice>, 'image' | 'title'>) {
  const isKnown = useSelector(({ vip }: RootState) => vip.applicableList !== null);
  const [hasFailed, setHasFailed] = useState(false);
  useEffect(() => {
    if (!isKnown) reloadCoupons(() => setHasFailed(true));
  }, [isKnown]);
  if (isKnown) return <Notice {...notice} />;
  const tryAgain = () => {
    setHasFailed(false);
    reloadCoupons(() => setHasFailed(true));
  };
  return hasFailed ? <NetErrorButton onPress={tryAgain} isBelow /> : <ListLoading hasMore />;
}
