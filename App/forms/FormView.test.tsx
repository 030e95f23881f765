import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { type ComponentProps, createRef, useState } from 'react';
import { Provider } from 'react-redux';
import { beforeEach, expect, it, vi } from 'vitest';
import type { FormDefinition } from '@/services/forms/records';
import { store } from '@/store';
import FormActions from '@/store/forms/slice';
import { openSandbox } from '../../tests/sandbox';
import { getFormValueByFieldName } from './fieldAccess';
import { type FormHandle, FormView, type FormViewProps } from './FormView';
import { getRequestBodyByStepIdx } from './FormViewHelpers';

/** Names of the rendered fields, in order. */
const drawn = vi.hoisted(() => [] as (string | undefined)[]);
vi.mock(import('./fields/FieldRenderer'), async (original) => {
  const { FieldRenderer } = await original();
  return {
    FieldRenderer: (props: ComponentProps<typeof FieldRenderer>) => {
      drawn.push(props.field.name);
      return <FieldRenderer {...props} />;
    },
  };
});

const shop = openSandbox();
beforeEach(() => {
  Object.assign(shop, { failure: '', requests: [] });
  store.dispatch(FormActions.memberLeft());
});

/** A screen that keeps the form's changes, as real screens do. */
function open(first: FormViewProps) {
  const reported: {
    form?: FormDefinition;
    isValid?: boolean;
    failed?: boolean;
    set?: (props: Partial<FormViewProps>) => void;
  } = {};
  function Screen() {
    const [props, setProps] = useState(first);
    const [, setForm] = useState<FormDefinition>();
    reported.set = (next) => setProps((old) => ({ ...old, ...next }));
    const take = (form: FormDefinition) => setForm((reported.form = form));
    return (
      <FormView
        onFormInitSuccess={take}
        onFormInitFailure={() => (reported.failed = true)}
        onChange={take}
        isSuccess={(isValid) => (reported.isValid = isValid)}
        {...props}
      />
    );
  }
  render(<Screen />, { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> });
  return reported;
}
const type = (name: string, value: string) => fireEvent.change(screen.getByLabelText(name), { target: { value } });
const value = (form: FormDefinition | undefined, name: string) => getFormValueByFieldName(form, 0, name);

it('re-renders only the field that is being typed in', async () => {
  const page = open({
    formId: 'long',
    formData: {
      steps: [{ fields: Array.from({ length: 30 }, (_, i) => ({ name: `f${i}`, type: 'TEXT', label: `Field ${i}` })) }],
    },
  });
  await screen.findByLabelText('Field 5');
  drawn.length = 0;
  type('Field 5', 'a');
  type('Field 5', 'ab');
  expect([value(page.form, 'f5'), drawn]).toEqual(['ab', ['f5', 'f5']]);
});

const contact = (props: Partial<FormViewProps> = {}) =>
  open({ formId: 'mobileContactUsForm', defaultValues: {}, ...props });

it('keeps typed and emptied texts when the option lists arrive', async () => {
  shop.failure = 'delay=150&path=fieldOption';
  const page = contact({ defaultValues: { firstName: 'Ann', lastName: 'Chan' } });
  await screen.findByLabelText('First name');
  type('First name', '');
  type('Last name', 'Lee');
  await waitFor(() => expect(store.getState().form.optionsList?.TITLE).toHaveLength(4));
  expect(screen.getByLabelText('First name')).toHaveValue('');
  expect(getRequestBodyByStepIdx(page.form, 0)).toMatchObject({ firstName: '', lastName: 'Lee' });
  expect(page.isValid).toBe(false);
});

it('focuses the first field with an error', async () => {
  const ref = createRef<FormHandle>();
  contact({ ref });
  await screen.findByLabelText('First name');
  ref.current?.goToError();
  expect(screen.getByRole('button', { name: /^What is it about/ })).toHaveFocus();
  const second = createRef<FormHandle>();
  const text = { type: 'TEXT', constraints: [{ type: 'required' as const, message: 'Missing' }] };
  open({
    ref: second,
    formId: 'two',
    formData: {
      steps: [
        {
          fields: [
            { ...text, label: 'One', defaultValue: '1' },
            { ...text, label: 'Two' },
          ],
        },
      ],
    },
  });
  await screen.findByLabelText('Two');
  second.current?.goToError();
  expect(screen.getByLabelText('Two')).toHaveFocus();
});

it('offers only the districts of the chosen area, and keeps the saved one', async () => {
  const page = open({
    formId: 'mobileAccountEditDeliveryAddressForm',
    defaultValues: { area: 'HKI', district: 'EAST', streetName: 'Pier 4' },
  });
  await screen.findByLabelText('Street or building');
  const districts = () =>
    page.form?.steps?.[0]?.fields?.find(({ name }) => name === 'district')?.optionList?.map(({ parentId }) => parentId);
  await waitFor(() => expect(districts()).toEqual(Array(4).fill('HKI')));
  expect(value(page.form, 'district')).toBe('EAST');
});

const nextFields = [
  { name: 'password', type: 'PASSWORD', label: 'Password' },
  { name: 'remark', type: 'TEXT_AREA', label: 'Remark' },
  { name: 'offers', type: 'CHECKBOX', label: 'Send me offers' },
];
it.each<[string, Partial<FormViewProps>]>([
  ['the next step', { nowStep: 1 }],
  ['a changed form', { formData: { steps: [{ fields: nextFields }] }, renderTimestamp: 1 }],
])('hides the password and shows no earlier input in %s', async (_, change) => {
  const firstFields = [
    { name: 'email', type: 'TEXT', label: 'E-mail' },
    { name: 'message', type: 'TEXT_AREA', label: 'Message' },
    { name: 'gift', type: 'CHECKBOX', label: 'It is a gift' },
  ];
  const page = open({ formId: 'steps', formData: { steps: [{ fields: firstFields }, { fields: nextFields }] } });
  await screen.findByLabelText('Message');
  type('Message', 'Please ring twice');
  fireEvent.click(screen.getByRole('checkbox'));
  act(() => page.set?.(change));
  expect(screen.getByLabelText('Password')).toHaveAttribute('type', 'password');
  expect(screen.getByLabelText('Remark')).toHaveValue('');
  expect(screen.getByRole('checkbox', { name: 'Send me offers' })).not.toBeChecked();
});
