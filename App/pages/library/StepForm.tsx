import { useRef, useState } from 'react';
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
import { ApiClient } from '@/services/http/ApiClient';
import { Section } from './Section';
import { texts } from './texts';

const requestClient: FormViewProps['requestClient'] = {
  get: (path, { params, headers } = {}) => ApiClient.get(path, { params }, { headers }),
  post: (path, body) => ApiClient.json(path, body),
  put: (path, body) => ApiClient.json(path, body, { method: 'put' }),
  patch: (path, body) => ApiClient.json(path, body, { method: 'patch' }),
};

function drawField({ type, component: field, stepValues, selectArrayData, onValueUpdate }: FormViewItem) {
  if (type !== FormType.NORMAL_FIELD) return null;
  const { name = '', label = '', constraints = [], fieldOptionParentField: parent } = field;
  const entryOf = (wanted?: string) => stepValues.find((one) => one.field.name === wanted);
  const { value = '', error = [] } = entryOf(name) ?? {};
  const common = {
    testId: { id: name },
    label: label.replace(/\*$/, ''),
    isRequired: label.endsWith('*'),
    errors: error.map((code) => constraints.find(({ msgCode }) => msgCode === code)?.message ?? code),
  };
  if (field.type !== FORM_VIEW_TYPE_SELECT)
    return (
      <TextsInput
        {...common}
        value={String(value as string)}
        onInputChange={(text) => void onValueUpdate(field, text)}
      />
    );
  const { option } = getSelectArrayData(selectArrayData, name, entryOf(parent)?.value as string | undefined);
  const chosen = option.findIndex(({ id }) => id === value);
  return (
    <SelectInput
      {...common}
      menuType="radio"
      placeholder={texts().choose}
      select={option[chosen]?.label}
      option={option.map((one) => one.label)}
      selectIndex={chosen}
      optionTitle={common.label}
      optionButtonLabel={texts().apply}
      onApplySelect={({ selectIndex = -1 }) => void onValueUpdate(field, option[selectIndex]?.id ?? '')}
    />
  );
}

/** A form of two steps, as the sandbox defines it. */
export function StepForm() {
  const text = texts();
  const form = useRef<FormViewHandle>(null);
  const [step, setStep] = useState(0);
  const [outcome, setOutcome] = useState<'success' | 'failure'>();
  return (
    <Section>
      <FormView
        ref={form}
        formData="libraryDemoForm"
        requestClient={requestClient}
        network={(start) => start()}
        centerApiPath={EnvConfig.HybrisK7Schema}
        submitCenterApiPath={`${EnvConfig.HybrisK7Schema}/`}
        acceptLanguage={I18n.currentLanguage()}
        componentList={drawField}
        returnComponentArray
        onStepUpdate={setStep}
        onFormViewEnd={() => setOutcome('success')}
      />
      <Button
        testId={{ id: 'next' }}
        label={step ? text.send : text.next}
        onPress={() =>
          void form.current?.onSubmitBtnClick({ onCallApiCallback: (_, error) => error && setOutcome('failure') })
        }
      />
      <Toast
        visible={outcome !== undefined}
        variant={outcome}
        message={outcome === 'failure' ? text.failed : text.sent}
        duration={3}
        onDismiss={() => setOutcome(undefined)}
      />
    </Section>
  );
}
