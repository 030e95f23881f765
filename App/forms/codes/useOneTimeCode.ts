import { useRef, useState, type ComponentProps } from 'react';
import { Loading } from '@/components/loading/Loading';
import type { OtpToken } from '@/services/account/records';
import type { FormDefinition } from '@/services/forms/records';
import { isServerError } from '@/services/http/HybrisErrorCodes';
import type { ApiError, HybrisError } from '@/services/http/options';
import { dispatchAsync } from '@/store/dispatchAsync';
import FormActions from '@/store/forms/slice';
import { submitFormStep } from '@/store/forms/submitFormStep';
import { getStepData } from '../StepDataBuilder';
import type { FormViewOtpModal } from './FormViewOtpModal';

/** A correct code, with its recipient. Servers accept it as proof of identity. */
export interface VerifiedCode {
  passphrase?: string;
  target?: string;
  token?: string;
}
interface Sent {
  form: FormDefinition;
  token: OtpToken;
  countryCode: string;
}
interface Props {
  /**
   * Sends a code, and returns the data to check it with. Returns undefined if the code may not be sent, after notifying
   * the shopper.
   */
  request: () => Promise<(OtpToken & { countryCode?: string }) | undefined>;
  onFailure: (error: unknown) => void;
}

const LENGTH = 6;
/** Default time (ms) until another code can be requested. */
const RESEND = 60_000;

/** Covers the page, because the code's recipient must not change before the popup opens. */
async function loadForm() {
  const hideLoading = Loading.hold();
  try {
    return await dispatchAsync<FormDefinition>((...done) =>
      FormActions.getFormWithoutOption('otpPopupForm_m', ...done),
    );
  } finally {
    hideLoading();
  }
}

/**
 * Sends a one-time code and asks for it. `requestCode` resolves with the proof once the code is correct, or with
 * undefined if no code could be sent or the shopper closes the popup.
 */
export function useOneTimeCode({ request, onFailure }: Props) {
  const [sentCode, setSentCode] = useState<Sent>();
  const [isOpen, setOpen] = useState(false);
  const [isEnableResend, setEnableResend] = useState(false);
  const [errors, setErrors] = useState<readonly HybrisError[]>();
  const [isUnchecked, setUnchecked] = useState(false);
  const settle = useRef<(proof?: VerifiedCode) => void>(undefined);

  function close(proof?: VerifiedCode) {
    setOpen(false);
    setErrors(undefined);
    settle.current?.(proof);
    settle.current = undefined;
  }
  /** Call it before a request. The returned function tells whether the shopper has closed the popup since then. */
  function watchForClosing() {
    const currentRequest = settle.current;
    return () => settle.current !== currentRequest;
  }
  async function sendCode() {
    const isClosed = watchForClosing();
    try {
      const token = await request();
      if (isClosed()) return;
      if (!token) {
        close();
        return;
      }
      // Without these, the code could not be checked.
      if (!token.token || !token.target) {
        const { code: msgCode, message = '' } = token;
        throw { message, data: { errors: [{ msgCode, message }] } } satisfies ApiError;
      }
      setSentCode({ form: sentCode?.form ?? (await loadForm()), token, countryCode: token.countryCode ?? '' });
      setErrors(undefined);
      setEnableResend(false);
      setOpen(true);
    } catch (error) {
      if (isClosed()) return;
      close();
      onFailure(error);
    }
  }
  async function verifyCode({ token: { token, target } }: Sent, filledForm: FormDefinition) {
    const [{ api = '', params = {} } = {}] = getStepData(filledForm, 0);
    const verifiedCode: VerifiedCode = { ...params, target, token };
    setUnchecked(false);
    if (verifiedCode.passphrase?.length !== LENGTH) {
      setErrors(undefined);
      return;
    }
    const isClosed = watchForClosing();
    try {
      await submitFormStep('POST', api, verifiedCode);
    } catch (error) {
      if (isClosed()) return;
      const { data, code } = (error ?? {}) as Partial<ApiError>;
      if (data?.errors && !isServerError(code)) setErrors(data.errors);
      else {
        // The code was not rejected, so the shopper can type it again.
        setUnchecked(true);
        onFailure(error);
      }
      return;
    }
    // The next code may be for another number.
    if (!isClosed()) close(verifiedCode);
  }

  const popup: ComponentProps<typeof FormViewOtpModal> | undefined = sentCode && {
    showOtpModal: isOpen,
    formData: sentCode.form,
    otpFormErr: errors,
    isUnchecked,
    otpTarget: sentCode.token.target,
    mobileCountryCode: sentCode.countryCode.replace('+', ''),
    otpPrefix: sentCode.token.prefix,
    otpTimespan: Math.trunc(Number(sentCode.token.smsTimespan)) || RESEND,
    isEnableResend,
    endSMSCountDown: () => setEnableResend(true),
    onRequestOtpToken: () => void sendCode(),
    onOtpFormChangeValue: (filled) => void verifyCode(sentCode, filled),
    onCloseBtnSelect: () => close(),
    onSwipeComplete: () => close(),
  };
  const requestCode = () =>
    new Promise<VerifiedCode | undefined>((resolve) => {
      settle.current = resolve;
      void sendCode();
    });
  return { requestCode, popup };
}
