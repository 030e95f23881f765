import { useRef, useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { useConfirmedGoBack } from '@/components/header/useConfirmedGoBack';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { alertError } from '@/components/popup/alerts';
import { textStyles } from '@/components/theme';
import { isTNCSelected } from '@/forms/constraints';
import { isFilledIn } from '@/forms/fieldAccess';
import { type FormHandle, FormView, type FormViewProps } from '@/forms/FormView';
import { I18n } from '@/i18n';
import { UXCam } from '@/platform/sdk/uxcam';
import { FormViewConstants as Form } from '@/services/forms/FormViewConstants';
import type { FormDefinition, FormField } from '@/services/forms/records';
import { alertFailure } from '../alertFailure';
import { pageStyles } from '../pageStyles';

interface Props extends Pick<
  FormViewProps,
  'formId' | 'formData' | 'renderTimestamp' | 'defaultValues' | 'onRightBtnSelect'
> {
  title: string;
  /** Shown above the fields, on the same card. */
  heading?: string;
  buttonText: string;
  /** Shown above the form. */
  children?: ReactNode;
  /** Called when the form has loaded. */
  onLoaded?: (form: FormDefinition) => void;
  onChange?: (form: FormDefinition) => void;
  /** Sends the values. Returns the next step; without one, the page stays as it is. */
  send: (form: FormDefinition, step: number) => Promise<number | undefined>;
}

const isTerms = ({ specialType }: FormField) => specialType === Form.FORM_VIEW_SPECIALTYPE_TNC;
const noop = () => {};

/** A page with a form that the shop defines, which is submitted step by step. */
export function StepFormPage({ title, heading, buttonText, children, onLoaded, onChange, send, ...form }: Props) {
  const [step, setStep] = useState(0);
  const [isSubmitError, setSubmitError] = useState(false);
  const [tries, setTries] = useState(0);
  const [isUnsaved, setUnsaved] = useState(false);
  const goBack = useConfirmedGoBack(isUnsaved);
  const [state, setState] = useState<'loading' | 'ready' | 'failed'>('loading');
  // Refs, not state: typing must not re-render the whole page.
  const filledForm = useRef<FormDefinition>(undefined);
  const error = useRef<string>(undefined);
  const view = useRef<FormHandle>(null);

  const submit = useSingleFlight(async () => {
    // Makes each field show its error.
    setSubmitError(Boolean(error.current));
    const fields = filledForm.current?.steps?.[step]?.fields ?? [];
    const isRefused = fields.some(isTerms) && !isTNCSelected(fields);
    if (!filledForm.current || error.current || isRefused) {
      view.current?.goToError();
      alertError({ content: error.current ?? I18n.t('signUp.acceptTerms') });
      return;
    }
    try {
      const next = await send(filledForm.current, step);
      if (next !== undefined) setStep(next);
    } catch (failure) {
      alertFailure(failure);
    }
  });

  return (
    <View style={pageStyles.page}>
      <PrimaryHeader title={title} clickGoBack={goBack} extraComponent={<HeaderBackground type="lmtLightBlue" />} />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={pageStyles.content}>
        {children}
        {state === 'failed' ? (
          <NetErrorButton
            style={[pageStyles.card, pageStyles.retry]}
            onPress={() => {
              setState('loading');
              setTries(tries + 1);
            }}
          />
        ) : (
          <View ref={(view) => UXCam.occludeSensitiveView(view)} style={pageStyles.card}>
            {!!heading && (
              <Text role="heading" style={styles.heading}>
                {heading}
              </Text>
            )}
            <FormView
              {...form}
              key={tries}
              ref={view}
              nowStep={step}
              isScrollable={false}
              isSubmitError={isSubmitError}
              onFormInitSuccess={(loaded) => {
                filledForm.current = loaded;
                // After a change of language, the form loads again with what was typed.
                setUnsaved(isFilledIn(loaded));
                setState('ready');
                onLoaded?.(loaded);
              }}
              onFormInitFailure={() => setState('failed')}
              onChange={(changed) => {
                filledForm.current = changed;
                setUnsaved(isFilledIn(changed));
                onChange?.(changed);
              }}
              isSuccess={noop}
              validErrorMsg={(message) => (error.current = message)}
              onSubmit={() => void submit()}
            />
          </View>
        )}
      </ScrollView>
      {state === 'ready' && <HalfRoundButton title={buttonText} onPress={() => void submit()} />}
    </View>
  );
}

const styles = StyleSheet.create({ heading: { ...textStyles.heading, marginBottom: 8 } });
