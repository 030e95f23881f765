import { useRef, useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { useAlone } from '@/components/kit/useAlone';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { palette } from '@/components/theme';
import { FormViewOtpModal } from '@/forms/codes/FormViewOtpModal';
import { type Proof, useOneTimeCode } from '@/forms/codes/useOneTimeCode';
import { getFormValueByFieldName, getNextStepIndexByStepId, setFormInputValueByFieldName } from '@/forms/fieldAccess';
import type { FormDefaults } from '@/forms/fields/displayValue';
import { getErrMsgForField, isTNCSelected } from '@/forms/constraints';
import { FormView } from '@/forms/FormView';
import { asText } from '@/forms/values';
import { I18n } from '@/i18n';
import { UXCam } from '@/platform/sdk/uxcam';
import type { OtpAction, OtpToken, OtpTokenRequest } from '@/services/account/records';
import { FormViewConstants as Form } from '@/services/forms/FormViewConstants';
import type { FormDefinition, FormField } from '@/services/forms/records';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import { alertFailure } from './alertFailure';

/** What is typed of where somebody can be reached. */
export interface Contact {
  countryCode: string;
  mobileNumber: string;
  email: string;
}
interface Receiver {
  action: OtpAction;
  type: OtpTokenRequest['type'];
  /** The field whose value gets the code. */
  field: string;
}

interface Props {
  title: string;
  formId: string;
  defaultValues?: FormDefaults;
  buttonText: string;
  /** Above the fields. */
  children?: ReactNode;
  /** Completes the form when it has come. */
  prepare?: (form: FormDefinition) => void;
  receiverOf: (contact: Contact) => Receiver;
  /** Rejects when no code may be sent. */
  check: (contact: Contact) => Promise<unknown>;
  /** Sends a step, and gives the id of the next one; after the last step it goes on by itself. */
  send: (form: FormDefinition, step: number, proof?: Proof) => Promise<string | undefined>;
}

const COUNTRY = Form.FORM_VIEW_TYPE_MOBILE_COUNTRY_CODE;
const isTerms = ({ specialType }: FormField) => specialType === Form.FORM_VIEW_SPECIALTYPE_TNC;
const nothing = () => {};

/** A form for those who want to be members. Before it is sent, a one-time code proves whose telephone number it names. */
export function ProvedForm(props: Props) {
  const { title, formId, defaultValues, buttonText, children, prepare, receiverOf, check, send } = props;
  const [step, setStep] = useState(0);
  const [isSubmitError, setSubmitError] = useState(false);
  const [tries, setTries] = useState(0);
  const [hasFailed, setFailed] = useState(false);
  // What the form view is to draw anew. What is typed it draws by itself.
  const [shown, setShown] = useState<{ form?: FormDefinition; version: number }>({ version: 0 });
  const now = useRef({
    form: undefined as FormDefinition | undefined,
    error: undefined as string | undefined,
    contact: '',
    proof: undefined as Proof | undefined,
    /** The form is sent as soon as the number is proved. */
    isWaiting: false,
  }).current;

  const valueOf = (name = '') => asText(getFormValueByFieldName(now.form, 0, name));
  const fieldsOf = () => now.form?.steps?.[0]?.fields ?? [];
  const countryField = () => fieldsOf().find(({ type }) => type === COUNTRY)?.name;
  const contactOf = (): Contact => ({
    countryCode: valueOf(countryField()),
    mobileNumber: valueOf(Form.FORM_VIEW_NAME_MOBILENUMBER),
    email: valueOf(Form.FORM_VIEW_NAME_EMAIL),
  });
  const numberOf = ({ countryCode, mobileNumber }: Contact) => `${countryCode} ${mobileNumber}`;

  /** The proof belongs to one number; the number's field shows a badge or the button for a code. */
  function setProof(proof?: Proof) {
    now.proof = proof;
    now.contact = numberOf(contactOf());
    const marks = [true, Boolean(proof)];
    const form = setFormInputValueByFieldName(
      now.form,
      0,
      countryField() ?? '',
      ['isEnableOTPBtn', 'isLockRightBtn'],
      marks,
    );
    setShown(({ version }) => ({ form, version: version + 1 }));
  }
  function take(form: FormDefinition) {
    now.form = form;
    if (now.proof && numberOf(contactOf()) !== now.contact) setProof();
  }

  const code = useOneTimeCode({
    async request() {
      const contact = contactOf();
      const { action, type, field } = receiverOf(contact);
      const error = getErrMsgForField(now.form, 0, field);
      if (error) {
        alertError({ content: error });
        return undefined;
      }
      Loading.show(true, true);
      try {
        await check(contact);
        Loading.show(true, true);
        const token = await new Promise<OtpToken>((resolve, reject) =>
          AppStore.dispatch(
            AccountActions.requestOtpToken(action, type, valueOf(field), resolve, reject, contact.countryCode),
          ),
        );
        return { ...token, countryCode: contact.countryCode };
      } finally {
        Loading.hidden();
      }
    },
    onProved(proof) {
      setProof(proof);
      if (now.isWaiting) void submit();
    },
    onFailure: alertFailure,
  });

  const submit = useAlone(async () => {
    const { form, error, proof } = now;
    // Each field then says what it lacks.
    setSubmitError(Boolean(error));
    if (!form || error) {
      alertError({ content: error });
      return;
    }
    if (fieldsOf().some(isTerms) && !isTNCSelected(fieldsOf())) {
      alertError({ content: I18n.t('signUp.acceptTerms') });
      return;
    }
    now.isWaiting = !proof && Boolean(countryField());
    if (now.isWaiting) {
      await code.ask();
      return;
    }
    try {
      const next = await send(form, step, proof);
      const isLast = step === (form.steps?.length ?? 0) - 1;
      if (!isLast) setStep(Math.max(getNextStepIndexByStepId(form.steps, next), step + 1));
    } catch (failure) {
      alertFailure(failure);
    }
  });

  return (
    <View style={styles.page}>
      <PrimaryHeader title={title} extraComponent={<HeaderBackground type="lmtLightBlue" />} />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        {children}
        {hasFailed ? (
          <NetErrorButton
            onPress={() => {
              setFailed(false);
              setTries(tries + 1);
            }}
          />
        ) : (
          <View ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.card}>
            <FormView
              key={tries}
              formId={formId}
              formData={shown.form}
              renderTimestamp={shown.version}
              nowStep={step}
              defaultValues={defaultValues}
              scrolls={false}
              isSubmitError={isSubmitError}
              onFormInitSuccess={(form) => {
                prepare?.(form);
                now.form = form;
                setProof();
              }}
              onFormInitFailure={() => setFailed(true)}
              onChange={take}
              isSuccess={nothing}
              validErrorMsg={(error) => (now.error = error)}
              onRightBtnSelect={() => {
                now.isWaiting = false;
                void code.ask();
              }}
              onSubmit={() => void submit()}
            />
          </View>
        )}
      </ScrollView>
      {shown.form && <HalfRoundButton isExpress={false} title={buttonText} onPress={() => void submit()} />}
      {code.popup && <FormViewOtpModal {...code.popup} />}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  // Clear of the button.
  content: { width: '100%', maxWidth: 560, alignSelf: 'center', gap: 16, padding: 16, paddingBottom: 90 },
  card: { padding: 20, borderRadius: 16, backgroundColor: palette.card },
});
