import { useRef, useState, type ReactNode } from 'react';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { FormViewOtpModal } from '@/forms/codes/FormViewOtpModal';
import { type VerifiedCode, useOneTimeCode } from '@/forms/codes/useOneTimeCode';
import { getErrMsgForField } from '@/forms/constraints';
import { getFormValueByFieldName, setFormInputValueByFieldName } from '@/forms/fieldAccess';
import type { FormDefaults } from '@/forms/fields/displayValue';
import { asText } from '@/forms/values';
import type { OtpAction, OtpTokenRequest } from '@/services/account/records';
import { FormViewConstants as Form } from '@/services/forms/FormViewConstants';
import type { FormDefinition } from '@/services/forms/records';
import { isRefusal } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { sendOneTimeCode } from '@/store/account/sendOneTimeCode';
import { alertFailure } from '../alertFailure';
import { StepFormPage } from './StepFormPage';

/** The contact details in the form. */
export interface Contact {
  countryCode: string;
  mobileNumber: string;
  email: string;
}
interface Receiver {
  action: OtpAction;
  type: OtpTokenRequest['type'];
  /** Name of the field with the number or e-mail address that receives the code. */
  field: string;
}

interface Props {
  title: string;
  formId: string;
  defaultValues?: FormDefaults;
  buttonText: string;
  children?: ReactNode;
  /** Adjusts the form once it has loaded. */
  prepare?: (form: FormDefinition) => void;
  receiverOf: (contact: Contact) => Receiver;
  /** Rejects if no code may be sent. */
  check: (contact: Contact) => Promise<unknown>;
  send: (form: FormDefinition, step: number, proof: VerifiedCode) => Promise<number | undefined>;
}

const COUNTRY = Form.FORM_VIEW_TYPE_MOBILE_COUNTRY_CODE;

/** A membership form. Before it is submitted, a one-time code verifies the contact details. */
export function OtpVerifiedForm({ prepare, receiverOf, check, send, ...page }: Props) {
  const form = useRef<FormDefinition>(undefined);
  /** `refused` is the form that the server has refused with this proof. */
  const verification = useRef<{ proof: VerifiedCode; contact: string; refused?: FormDefinition }>(undefined);
  // The form as last changed by this component. Typed text is rendered by the form view itself.
  const [currentForm, setCurrentForm] = useState<{ form?: FormDefinition; version: number }>({ version: 0 });

  const valueOf = (name = '') => asText(getFormValueByFieldName(form.current, 0, name));
  const countryField = () => form.current?.steps?.[0]?.fields?.find(({ type }) => type === COUNTRY)?.name;
  const readContact = (): Contact => ({
    countryCode: valueOf(countryField()),
    mobileNumber: valueOf(Form.FORM_VIEW_NAME_MOBILENUMBER),
    email: valueOf(Form.FORM_VIEW_NAME_EMAIL),
  });
  /** The number, and the recipient of its code. */
  const contactKey = () => {
    const contact = readContact();
    return [contact.countryCode, contact.mobileNumber, valueOf(receiverOf(contact).field)].join(' ');
  };

  /** Shows a badge in the number's field once it is verified, and until then the button that requests a code. */
  function markVerified(isProved: boolean) {
    const changedForm = setFormInputValueByFieldName(
      form.current,
      0,
      countryField() ?? '',
      ['isEnableOTPBtn', 'isLockRightBtn'],
      [true, isProved],
    );
    setCurrentForm(({ version }) => ({ form: changedForm, version: version + 1 }));
  }
  /** A proof is valid for one number and recipient only. */
  function setProof(proof?: VerifiedCode) {
    verification.current = proof && { proof, contact: contactKey() };
    markVerified(Boolean(proof));
  }

  const code = useOneTimeCode({
    async request() {
      const contact = readContact();
      const { action, type, field } = receiverOf(contact);
      const error = getErrMsgForField(form.current, 0, field);
      if (error) {
        alertError({ content: error });
        return undefined;
      }
      Loading.show(true, true);
      try {
        await check(contact);
        // `check` hides the loading overlay.
        Loading.show(true, true);
        const token = await sendOneTimeCode(action, type, valueOf(field), contact.countryCode);
        return { ...token, countryCode: contact.countryCode };
      } finally {
        Loading.hidden();
      }
    },
    onFailure: alertFailure,
  });
  async function verifyMobile() {
    const verifiedCode = await code.requestCode();
    if (verifiedCode) setProof(verifiedCode);
    return verifiedCode;
  }

  return (
    <>
      <StepFormPage
        {...page}
        formData={currentForm.form}
        renderTimestamp={currentForm.version}
        onLoaded={(loaded) => {
          prepare?.(loaded);
          form.current = loaded;
          setProof();
        }}
        onChange={(changed) => {
          form.current = changed;
          if (verification.current && verification.current.contact !== contactKey()) setProof();
        }}
        onRightBtnSelect={() => void verifyMobile()}
        send={async (filledForm, step) => {
          const { proof: currentProof, refused } = verification.current ?? {};
          // A proof may have expired if the server has refused it. But if the shopper has changed something since, that was
          // probably the reason, and they need no new code.
          const verifiedCode = currentProof && refused !== filledForm ? currentProof : await verifyMobile();
          if (!verifiedCode) return undefined;
          try {
            return await send(filledForm, step, verifiedCode);
          } catch (error) {
            if (verification.current && isRefusal(error as ApiError)) verification.current.refused = filledForm;
            markVerified(false);
            throw error;
          }
        }}
      />
      {code.popup && <FormViewOtpModal {...code.popup} />}
    </>
  );
}
