import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { ListLoading } from '@/components/loading/ListLoading';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n } from '@/i18n';
import {
  Button,
  FORM_VIEW_TYPE_SELECT,
  FormType,
  FormView,
  getSelectArrayData,
  SelectInput,
  TextsInput,
  Toast,
  type FormViewHandle,
  type FormViewItem,
  type FormViewProps,
} from '@/library';
import { MemberClient } from '@/services/http/clients';
import { Section } from './Section';
import { texts } from './texts';

const requestClient: FormViewProps['requestClient'] = {
  get: (path, { params, headers } = {}) => MemberClient.get(path, { params }, { headers }),
  post: (path, body) => MemberClient.json(path, body),
  put: (path, body) => MemberClient.json(path, body, { method: 'put' }),
  patch: (path, body) => MemberClient.json(path, body, { method: 'patch' }),
};

function renderField({ type, component: field, stepValues, selectArrayData, onValueUpdate }: FormViewItem) {
  if (type !== FormType.NORMAL_FIELD) return null;
  const { name = '', label = '', constraints = [], fieldOptionParentField: parent } = field;
  const entryOf = (fieldName?: string) => stepValues.find((stepValue) => stepValue.field.name === fieldName);
  const { value = '', error = [] } = entryOf(name) ?? {};
  const common = {
    testId: { id: name },
    label: label.replace(/\*$/, ''),
    isRequired: label.endsWith('*'),
    errors: error.map((code) => constraints.find(({ msgCode }) => msgCode === code)?.message ?? code),
  };
  if (field.type !== FORM_VIEW_TYPE_SELECT)
    return <TextsInput {...common} value={String(value)} onInputChange={(text) => void onValueUpdate(field, text)} />;
  const { option } = getSelectArrayData(selectArrayData, name, entryOf(parent)?.value as string | undefined);
  const chosen = option.findIndex(({ id }) => id === value);
  return (
    <SelectInput
      {...common}
      menuType="radio"
      placeholder={texts().choose}
      select={option[chosen]?.label}
      option={option.map((choice) => choice.label)}
      selectIndex={chosen}
      optionTitle={common.label}
      optionButtonLabel={texts().apply}
      onApplySelect={({ selectIndex = -1 }) => void onValueUpdate(field, option[selectIndex]?.id ?? '')}
    />
  );
}

/** A two-step form, which the sandbox defines. */
export function StepForm() {
  const text = texts();
  const form = useRef<FormViewHandle>(null);
  const [step, setStep] = useState(0);
  const [state, setState] = useState<'loading' | 'ready' | 'failed'>('loading');
  const [outcome, setOutcome] = useState<'success' | 'failure'>();
  const runRequest: FormViewProps['network'] = (start) =>
    start().catch((error) => {
      if (state === 'ready') setOutcome('failure');
      else setState('failed');
      throw error;
    });
  if (state === 'failed') return <NetErrorButton onPress={() => setState('loading')} style={styles.failure} />;
  return (
    <Section>
      <FormView
        ref={form}
        formData="libraryDemoForm"
        requestClient={requestClient}
        network={runRequest}
        centerApiPath={EnvConfig.HybrisK7Schema}
        submitCenterApiPath={`${EnvConfig.HybrisK7Schema}/`}
        acceptLanguage={I18n.currentLanguage()}
        componentList={renderField}
        returnComponentArray
        onFormViewInitSuccess={() => setState('ready')}
        onStepUpdate={setStep}
        onFormViewEnd={() => setOutcome('success')}
      />
      {state === 'loading' ? (
        <ListLoading hasMore />
      ) : (
        <Button
          testId={{ id: 'next' }}
          label={step ? text.send : text.next}
          onPress={() => void form.current?.onSubmitBtnClick()}
        />
      )}
      <Toast
        visible={outcome !== undefined}
        variant={outcome}
        message={outcome === 'failure' ? I18n.t('generalErrorMessage') : text.sent}
        duration={3}
        onDismiss={() => setOutcome(undefined)}
      />
    </Section>
  );
}

const styles = StyleSheet.create({ failure: { paddingTop: 80 } });
