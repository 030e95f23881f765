import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import '@/store';
import { validatorPwd } from '@/utils/account/passwords';
import { FormItem } from './FormItem';
import { FormKit, type Form } from './FormKit';

let form: Form;
const Address = FormKit.create({ name: 'address' })(({ form: given }: { form: Form }) => {
  form = given;
  const { getFieldDecorator, errorList } = given;
  const bound = { getFieldDecorator, errorList };
  const required = (message: string) => ({ rules: [{ required: true, message }] });
  return (
    <>
      <FormItem {...bound} name="street" label="Street" fieldOption={required('Where?')} />
      <FormItem
        {...bound}
        errorBefore
        name="city"
        label="City"
        fieldOption={{ ...required('Which city?'), defaultValue: 'Kowloon' }}
      />
    </>
  );
});

const type = (name: string, value: string) =>
  fireEvent.change(screen.getByRole('textbox', { name }), { target: { value } });
function check() {
  let outcome: unknown;
  act(() => form.validate((isValid, values) => (outcome = [isValid, { ...values }])));
  return outcome;
}
const errors = () => screen.queryAllByRole('alert').map(({ textContent }) => textContent);

it('checks what is typed and what stood there, and tells each field its own error', () => {
  render(<Address />);
  expect(check()).toEqual([false, { city: 'Kowloon' }]);
  expect(errors()).toEqual(['Where?']);

  type('Street', 'Elm Lane 5');
  fireEvent.click(screen.getAllByRole('button', { name: 'Clear' })[1] as Element);
  expect(check()).toEqual([false, { street: 'Elm Lane 5', city: '' }]);
  expect([errors(), screen.queryByText('City')]).toEqual([['Which city?'], null]);

  type('City', 'Sha Tin');
  expect(check()).toEqual([true, { street: 'Elm Lane 5', city: 'Sha Tin' }]);
  expect(errors()).toEqual([]);
});

it('takes errors from its screen, until they are taken back or the form is checked again', () => {
  render(<Address />);
  type('Street', 'Elm Lane 5');
  act(() => {
    form.addError({ name: 'street', message: 'Unknown' });
    form.addError({ name: 'street', message: 'Too far' });
    form.addError({ name: 'city', message: 'Closed' });
  });
  expect(errors()).toEqual(['Too far', 'Closed']);
  act(() => form.deleteError({ name: 'city' }));
  expect(errors()).toEqual(['Too far']);
  check();
  expect(errors()).toEqual([]);
});

it('checks a new password as its form wants it, lists what it lacks, and forgets a field that has gone', () => {
  const SignUp = FormKit.create({ name: 'sign_up' })<{ isNew: boolean }>(({ form: given, isNew }) => {
    form = given;
    const { getFieldDecorator, errorList } = given;
    const bound = { getFieldDecorator, errorList };
    return (
      <>
        <FormItem
          {...bound}
          name="mail"
          label="E-mail"
          fieldOption={{ rules: [{ required: true, pattern: /^\S+@\S+$/, message: 'No address' }] }}
        />
        {isNew && (
          <FormItem
            {...bound}
            name="pwd"
            label="Password"
            inputProps={{ secureTextEntry: true, textContentType: 'newPassword' }}
            fieldOption={{ rules: [{ validator: validatorPwd }] }}
          />
        )}
      </>
    );
  });
  const { rerender } = render(<SignUp isNew />);
  const password = screen.getByLabelText('Password');
  const lacking = () => screen.getAllByRole('checkbox', { checked: false }).length;
  expect([password.getAttribute('type'), lacking()]).toEqual(['password', 4]);
  fireEvent.change(password, { target: { value: 'larchlarch' } });
  expect(lacking()).toBe(2);
  type('E-mail', 'a@b');
  expect(check()).toEqual([false, { mail: 'a@b', pwd: 'larchlarch' }]);
  rerender(<SignUp isNew={false} />);
  expect(check()).toEqual([true, { mail: 'a@b' }]);
});
