import { useEffect, useState } from 'react';
import { useAnswer } from '@/components/kit/useAnswer';
import { CouponApi } from '@/services/coupons/CouponApi';
import type { VoucherInfo } from '@/services/coupons/records';
import AppStore from '@/store/AppStore';
import { userId } from '@/store/base/slice';

/** How long a code is valid at the till. */
const SECONDS = 30;

/**
 * The code with which an e-voucher is used at a store's till. Without a voucher, none is requested. The code is as good
 * as money, so it is requested only here, and kept neither in the Redux store nor in the URL: it is gone when the page
 * closes.
 */
export function useRedemptionCode(voucher?: VoucherInfo) {
  const { voucherCode = '', voucherSourceType } = voucher ?? {};
  // The clock's time, because timers pause while a phone sleeps.
  const [now, setNow] = useState(Date.now);
  const { answer, state, refresh } = useAnswer({
    key: voucherCode || undefined,
    async request() {
      const requestedAt = Date.now();
      const user = userId(AppStore.getState());
      const { qrcode, expired } = await CouponApi.getEvoucherQrcode(user, voucherCode, voucherSourceType);
      if (!qrcode && !expired) throw new Error('no code');
      // The code is valid from the request on, so a slow answer leaves less time.
      setNow(Date.now());
      return { qrcode, isRefused: Boolean(expired), until: requestedAt + SECONDS * 1000 };
    },
  });

  const secondsLeft = Math.ceil(((answer?.until ?? 0) - now) / 1000);
  const isOver = secondsLeft < 0;
  useEffect(() => {
    if (!answer || isOver) return undefined;
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, [answer, isOver]);
  return {
    code: answer?.qrcode,
    isRefused: answer?.isRefused ?? false,
    secondsLeft: Math.min(SECONDS, secondsLeft),
    isOver,
    isLoading: state === 'loading',
    hasFailed: state === 'failed',
    refresh,
  };
}
