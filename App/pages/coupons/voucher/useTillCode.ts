import { useEffect, useState } from 'react';
import { useAnswer } from '@/components/kit/useAnswer';
import { CouponApi } from '@/services/coupons/CouponApi';
import type { VoucherInfo } from '@/services/coupons/records';
import AppStore from '@/store/AppStore';
import { userId } from '@/store/base/slice';

/** How long a till takes a code. */
const SECONDS = 30;

/**
 * The code by which a store's till takes an e-voucher. It is as good as money: it is asked for here and nowhere else,
 * and lies neither in the store nor in the address, so it is gone with the page. Without a voucher none is asked for.
 */
export function useTillCode(voucher?: VoucherInfo) {
  const { voucherCode = '', voucherSourceType } = voucher ?? {};
  // Read off the clock, because a phone that sleeps counts no seconds.
  const [now, setNow] = useState(Date.now);
  const { answer, state, refresh } = useAnswer({
    key: voucherCode || undefined,
    async ask() {
      const asked = Date.now();
      const user = userId(AppStore.getState());
      const { qrcode, expired } = await CouponApi.getEvoucherQrcode(user, voucherCode, voucherSourceType);
      if (!qrcode && !expired) throw new Error('no code');
      // A slow answer brings a code that has less time left.
      setNow(Date.now());
      return { qrcode, isRefused: Boolean(expired), until: asked + SECONDS * 1000 };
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
