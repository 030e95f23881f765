import { useState } from 'react';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import type { PointsParams } from '@/navigation/params';
import { CitiPointApi } from '@/services/bank-offers/CitiPointApi';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import AppStore from '@/store/AppStore';
import { alertIfUnanswered } from '@/store/bank-offers/alertIfUnanswered';

export const COUNTRY_CODE = '852';
const LENGTH = 6;
const SECOND = 1000;

const REFUSALS = { tryAgain: 'E1190330', final: 'E1190229', unknownCard: 'E115017' };

/** The last code request. It is forgotten when the shopper leaves the screen. */
interface Sent {
  mobile: string;
  time: number;
  /** Delay (ms), from when the sheet opens, before another code can be requested. */
  wait: number;
}

const orderNow = () => AppStore.getState().citiPoint.orderInfo.orderNumber ?? '';
const waitNow = () => Number(AppStore.getState().base.buConfig?.CITI_PAY?.CITI_OTP_REFRESH_TIME ?? 90) * SECOND;
const isEmpty = (answer?: object) => !answer || !Object.keys(answer).length;

/** Makes the bank send a code to the typed number, and continues to the points once the code is correct. */
export function useBankOtp(params: PointsParams, mobileNow: () => string) {
  const navigation = useAppNavigation();
  const [sent, setSent] = useState<Sent>();
  const [isOpen, setOpen] = useState(false);
  const [isEnableResend, setEnableResend] = useState(false);
  const [code, setCode] = useState('');
  const [error, setError] = useState('');

  function open(next: Sent) {
    setSent(next);
    setEnableResend(false);
    setError('');
    setOpen(true);
  }
  function close() {
    setOpen(false);
    setError('');
  }
  async function send(mobile: string) {
    const orderCode = orderNow();
    if (!orderCode || !mobile) return;
    Loading.showWater();
    try {
      const answer = await CitiPointApi.citiGetOTP({ orderCode, mobile, mobileCountryCode: COUNTRY_CODE });
      if (isEmpty(answer)) throw { message: '' } satisfies ApiError;
      setCode('');
      open({ mobile, time: Date.now(), wait: waitNow() });
    } catch (failure) {
      if (navigation.isFocused()) alertIfUnanswered(failure);
    } finally {
      Loading.hidden();
    }
  }
  const ask = useSingleFlight(async () => {
    const mobile = mobileNow();
    const left = sent?.mobile === mobile ? sent.time + waitNow() - Date.now() : 0;
    if (sent && left > 0) open({ ...sent, wait: left });
    else await send(mobile);
  });
  const askAgain = useSingleFlight(() => send(sent?.mobile ?? ''));

  async function check(otpCode: string) {
    try {
      const answer = await CitiPointApi.citiVerifyOTP({ orderCode: orderNow(), otpCode });
      if (!navigation.isFocused()) return;
      if (isEmpty(answer)) {
        Toast.show(I18n.t('verifyCode.verifyFail'), { duration: 2000, position: Toast.positions.CENTER });
        return;
      }
      close();
      navigation.replace('PointRedeem', params);
    } catch (failure) {
      if (navigation.isFocused()) refuse(failure as ApiError);
    }
  }
  function refuse(failure: ApiError) {
    const codes = [failure.code, getHybrisErrorCode(failure)];
    if (codes.includes(REFUSALS.final)) {
      close();
      navigation.navigate('CitiPointVerifyFail');
    } else if (codes.includes(REFUSALS.unknownCard))
      alertError({ content: I18n.t('citiPoint.verifyFail_title'), error_code: REFUSALS.unknownCard });
    else if (codes.includes(REFUSALS.tryAgain)) setError(I18n.t('citiPoint.verifyIdentity_sendAgain'));
    else setError(failure.message || I18n.t('generalErrorMessage'));
  }

  return {
    ask,
    sheet: sent && {
      showOtpModal: isOpen,
      receiver: /^\d{8}$/.test(sent.mobile) ? `XXXX${sent.mobile.slice(4)}` : '',
      sent: sent.time,
      otpTimespan: sent.wait,
      isEnableResend,
      endSMSCountDown: () => setEnableResend(true),
      onRequestOtpToken: () => void askAgain(),
      onCloseBtnSelect: close,
      onSwipeComplete: close,
    },
    boxes: {
      defaultCode: code,
      isError: !!error,
      error,
      onCodeChange(typed: string) {
        setCode(typed);
        setError('');
        if (typed.length === LENGTH) void check(typed);
      },
    },
  };
}
