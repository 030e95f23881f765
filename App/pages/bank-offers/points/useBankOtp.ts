/*
 * Lets the shopper request a code by SMS and type it into a sheet. A request either asks the bank
 * for a new code or, while the last one for the same number is still recent, reopens the sheet for
 * it. Typing the last character starts the verification by itself, and a correct code replaces the
 * screen with the points page. The order number is read from the store at each request, and the
 * outcome of a verification is dropped once the screen has lost focus.
 */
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

const ERROR_CODES = { tryAgain: 'E1190330', final: 'E1190229', unknownCard: 'E115017' };

/** The last code request. It is forgotten when the shopper leaves the screen. */
interface Sent {
  mobile: string;
  /**
   * When the bank's answer arrived (ms). It also serves as `codeKey`, so it changes with a new
   * code but not when the sheet reopens for the same one.
   */
  time: number;
  /** Delay (ms), from when the sheet opens, before another code can be requested. */
  delay: number;
}

const currentOrderNumber = () => AppStore.getState().citiPoint.orderInfo.orderNumber ?? '';
/**
 * The setting is in seconds: without one, 90 becomes 90000 ms.
 */
const resendDelay = () => Number(AppStore.getState().base.buConfig?.CITI_PAY?.CITI_OTP_REFRESH_TIME ?? 90) * SECOND;
const isEmpty = (answer?: object) => !answer || !Object.keys(answer).length;

/** Makes the bank send a code to the typed number, and continues to the points once the code is correct. */
export function useBankOtp(params: PointsParams, mobileNow: () => string) {
  const navigation = useAppNavigation();
  const [sentCode, setSentCode] = useState<Sent>();
  const [isOpen, setOpen] = useState(false);
  const [isEnableResend, setEnableResend] = useState(false);
  const [code, setCode] = useState('');
  const [error, setError] = useState('');

  // Shared by a new code and a reopened sheet, so it leaves the typed code alone. Resending stays
  // off until the countdown ends.
  function openCodeInput(next: Sent) {
    setSentCode(next);
    setEnableResend(false);
    setError('');
    setOpen(true);
  }
  function close() {
    setOpen(false);
    setError('');
  }
  async function sendCode(mobile: string) {
    const orderCode = currentOrderNumber();
    if (!orderCode || !mobile) return;
    Loading.showWater();
    try {
      const answer = await CitiPointApi.citiGetOTP({ orderCode, mobile, mobileCountryCode: COUNTRY_CODE });
      // Caught just below, so an answer without content is handled like a failed request.
      if (isEmpty(answer)) throw { message: '' } satisfies ApiError;
      setCode('');
      openCodeInput({ mobile, time: Date.now(), delay: resendDelay() });
    } catch (failure) {
      if (navigation.isFocused()) alertIfUnanswered(failure);
    } finally {
      Loading.hidden();
    }
  }
  const requestOtp = useSingleFlight(async () => {
    const mobile = mobileNow();
    // For example, with a delay of 90 s, a request 30 s after the last code to the same number
    // leaves 60000 ms, so the sheet reopens with that countdown. Another number gives 0, and a new
    // code is sent.
    const remainingTime = sentCode?.mobile === mobile ? sentCode.time + resendDelay() - Date.now() : 0;
    if (sentCode && remainingTime > 0) openCodeInput({ ...sentCode, delay: remainingTime });
    else await sendCode(mobile);
  });
  // Uses the number that got the last code, even if another has been typed since.
  const askAgain = useSingleFlight(() => sendCode(sentCode?.mobile ?? ''));

  async function verifyCode(otpCode: string) {
    try {
      const answer = await CitiPointApi.citiVerifyOTP({ orderCode: currentOrderNumber(), otpCode });
      if (!navigation.isFocused()) return;
      if (isEmpty(answer)) {
        Toast.show(I18n.t('verifyCode.verifyFail'), { duration: 2000, position: Toast.positions.CENTER });
        return;
      }
      close();
      navigation.replace('PointRedeem', params);
    } catch (failure) {
      if (navigation.isFocused()) handleError(failure as ApiError);
    }
  }
  function handleError(failure: ApiError) {
    // The code can be in either place. If neither matches, the failure's own message is shown.
    const codes = [failure.code, getHybrisErrorCode(failure)];
    if (codes.includes(ERROR_CODES.final)) {
      close();
      navigation.navigate('CitiPointVerifyFail');
    } else if (codes.includes(ERROR_CODES.unknownCard))
      alertError({ content: I18n.t('citiPoint.verifyFail_title'), error_code: ERROR_CODES.unknownCard });
    else if (codes.includes(ERROR_CODES.tryAgain)) setError(I18n.t('citiPoint.verifyIdentity_sendAgain'));
    else setError(failure.message || I18n.t('generalErrorMessage'));
  }

  return {
    requestOtp,
    sheet: sentCode && {
      showOtpModal: isOpen,
      receiver: /^\d{8}$/.test(sentCode.mobile) ? `XXXX${sentCode.mobile.slice(4)}` : '',
      codeKey: sentCode.time,
      otpTimespan: sentCode.delay,
      isEnableResend,
      endSMSCountDown: () => setEnableResend(true),
      onRequestOtpToken: () => void askAgain(),
      onCloseBtnSelect: close,
      onSwipeComplete: close,
    },
    codeInput: {
      defaultCode: code,
      isError: !!error,
      error,
      onCodeChange(typed: string) {
        setCode(typed);
        setError('');
        // Checked at each change, so pasting a whole code verifies it too.
        if (typed.length === LENGTH) void verifyCode(typed);
      },
    },
  };
}
