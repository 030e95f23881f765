import { useState } from 'react';
import { I18n } from '@/i18n';
import type { FormDefinition } from '@/services/forms/records';
import type { HybrisError } from '@/services/http/options';
import { formatPhoneNumber } from '@/utils/account/contacts';
import { FormView } from '../FormView';
import { CodeSheet, type CodeSheetProps } from './CodeSheet';

interface Props extends Omit<CodeSheetProps, 'receiver' | 'codeKey' | 'children'> {
  /** The form "otpPopupForm_m", of which the popup shows one step. */
  formData: FormDefinition;
  nowStep?: number;
  /** The server's errors, if it rejected the last code. */
  otpFormErr?: readonly HybrisError[] | null;
  /** The last code could not be checked, because the request failed. */
  isUnchecked?: boolean;
  /** The mobile number or e-mail address that the code was sent to. */
  otpTarget?: string;
  /** The number's country code, without "+". */
  mobileCountryCode?: string;
  /** Sent with the code, to distinguish it from older ones. */
  otpPrefix?: string;
  onOtpFormChangeValue: (form: FormDefinition) => void;
}

const noop = () => {};

/** Popup for entering a one-time code. The screen checks the code as soon as it is complete. */
export function FormViewOtpModal({
  formData,
  nowStep = 0,
  otpFormErr,
  isUnchecked = false,
  otpTarget = '',
  mobileCountryCode = '',
  otpPrefix = '',
  onRequestOtpToken,
  onOtpFormChangeValue,
  ...sheet
}: Props) {
  const [isFlushed, setFlushed] = useState(false);
  return (
    <CodeSheet
      {...sheet}
      receiver={otpTarget.includes('@') ? otpTarget : formatPhoneNumber(otpTarget, mobileCountryCode)}
      codeKey={otpPrefix}
      onRequestOtpToken={() => {
        setFlushed(true);
        onRequestOtpToken();
      }}
    >
      <FormView
        formId="otpPopupForm_m"
        formData={formData}
        nowStep={nowStep}
        otpPrefix={otpPrefix}
        isSubmitError={Boolean(otpFormErr)}
        submitError={I18n.t('verifyCode.verifyFail')}
        shouldFlushComponent={isFlushed || isUnchecked}
        onChange={(form) => {
          setFlushed(false);
          onOtpFormChangeValue(form);
        }}
        isSuccess={noop}
      />
    </CodeSheet>
  );
}
