import { useState, type ComponentProps } from 'react';
import { Loading } from '@/components/loading/Loading';
import type { FormViewOtpModal } from '@/forms/codes/FormViewOtpModal';
import { getStepData } from '@/forms/FormViewHelpers';
import type { OtpToken } from '@/services/account/records';
import type { FormDefinition } from '@/services/forms/records';
import type { ApiError, HybrisError } from '@/services/http/options';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import { sendStep } from '@/store/forms/sendStep';
import FormActions from '@/store/forms/slice';

/** The step in which the member has said who they are. */
interface Recipient {
  api: string;
  params: { email?: string; mobile?: string; mobileNumberCountryCode?: string };
}
interface Asked {
  recipient: Recipient;
  form: FormDefinition;
  token: OtpToken;
}
interface Props {
  isByEmail: boolean;
  /** Given the recipient's values, with the code that proves them. */
  onProved: (values: object) => void;
  onFailure: (error: unknown) => void;
}

const LENGTH = 6;

const loadForm = () =>
  new Promise<FormDefinition>((resolve, reject) =>
    AppStore.dispatch(FormActions.getForm('otpPopupForm_m', resolve, reject)),
  );

/** Sends a one-time code to a member who has forgotten the password, and asks for it. */
export function useCode({ isByEmail, onProved, onFailure }: Props) {
  const [asked, setAsked] = useState<Asked>();
  const [isOpen, setOpen] = useState(false);
  const [isEnableResend, setEnableResend] = useState(false);
  const [errors, setErrors] = useState<readonly HybrisError[]>();

  async function request({ params: { email = '', mobile = '', mobileNumberCountryCode } }: Recipient) {
    Loading.show(true, true);
    try {
      return await new Promise<OtpToken>((resolve, reject) =>
        AppStore.dispatch(
          isByEmail
            ? AccountActions.requestOtpToken('FORGOTTEN_PASSWORD_BY_EMAIL', 'EMAIL', email, resolve, reject)
            : AccountActions.requestOtpToken(
                'FORGOTTEN_PASSWORD_BY_SMS',
                'SMS',
                mobile,
                resolve,
                reject,
                mobileNumberCountryCode,
              ),
        ),
      );
    } finally {
      Loading.hidden();
    }
  }
  function close() {
    setOpen(false);
    setErrors(undefined);
  }
  function show(next: Asked) {
    setAsked(next);
    setErrors(undefined);
    setEnableResend(false);
    setOpen(true);
  }
  function fail(error: unknown) {
    close();
    onFailure(error);
  }

  async function check({ recipient, token: { token, target } }: Asked, filled: FormDefinition) {
    const [{ api = '', params = {} } = {}] = getStepData(filled, 0);
    if ((params as { passphrase?: string }).passphrase?.length !== LENGTH) {
      setErrors(undefined);
      return;
    }
    const otpVerify = { ...params, target, token };
    try {
      await sendStep('POST', api, otpVerify);
    } catch (error) {
      const refused = (error as Partial<ApiError> | undefined)?.data?.errors;
      // Without an answer nothing is wrong with the code.
      if (refused) setErrors(refused);
      else onFailure(error);
      return;
    }
    const proved = { ...recipient.params, otpVerify };
    try {
      await sendStep('POST', recipient.api, proved);
    } catch (error) {
      fail(error);
      return;
    }
    close();
    onProved(proved);
  }

  const popup: ComponentProps<typeof FormViewOtpModal> | undefined = asked && {
    showOtpModal: isOpen,
    formData: asked.form,
    otpFormErr: errors,
    otpTarget: asked.token.target,
    mobileCountryCode: asked.recipient.params.mobileNumberCountryCode?.replace('+', ''),
    otpPrefix: asked.token.prefix,
    otpTimespan: Number(asked.token.smsTimespan ?? 0),
    isEnableResend,
    endSMSCountDown: () => setEnableResend(true),
    onRequestOtpToken: () => void request(asked.recipient).then((token) => show({ ...asked, token }), fail),
    onOtpFormChangeValue: (filled) => void check(asked, filled),
    onCloseBtnSelect: close,
    onSwipeComplete: close,
  };
  return {
    popup,
    async ask(recipient: Recipient) {
      const form = await loadForm();
      // A popup opens only when it stands there already.
      setAsked({ recipient, form, token: {} });
      show({ recipient, form, token: await request(recipient) });
    },
  };
}
