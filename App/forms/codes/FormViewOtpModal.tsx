import { useState } from 'react';
import { I18n } from '@/i18n';
import type { FormDefinition } from '@/services/forms/records';
import type { HybrisError } from '@/services/http/options';
import { phoneText } from '@/utils/account/contacts';
import { FormView } from '../FormView';
import { CodeSheet, type CodeSheetProps } from './CodeSheet';

interface Props extends Omit<CodeSheetProps, 'receiver' | 'sent' | 'children'> {
  /** The form "otpPopupForm_m", of which the popup shows one step. */
  formData: FormDefinition;
  nowStep?: number;
  /** Why the last code was refused. */
  otpFormErr?: readonly HybrisError[] | null;
  /** No answer has come for the last code. */
  isUnchecked?: boolean;
  /** The receiver of the code: a mobile number or an e-mail address. */
  otpTarget?: string;
  /** The number's dialling code, without "+". */
  mobileCountryCode?: string;
  /** Comes with the message, so that the code can be told from an older one. */
  otpPrefix?: string;
  onOtpFormChangeValue: (form: FormDefinition) => void;
}

const nothing = () => {};

/** Asks for the one-time code that was sent to somebody. The screen checks it as soon as all of it is there. */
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
      receiver={otpTarget.includes('@') ? otpTarget : phoneText(otpTarget, mobileCountryCode)}
      sent={otpPrefix}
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
        isSuccess={nothing}
      />
    </CodeSheet>
  );
}
