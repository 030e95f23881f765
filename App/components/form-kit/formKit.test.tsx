import { act, fireEvent, render, screen } from '@testing-library/react';
import { Keyboard, Platform, Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import '@/store';
import { validatorPwd } from '@/utils/account/passwords';
import { EventEmitter } from '@/utils/EventEmitter';
import { advanceTime, renderUnderOverlays } from '../../../tests/overlays';
import { FormItem } from './FormItem';
import { FormKit, type Form } from './FormKit';
import { TextField } from './TextField';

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

it('validates typed and default values, and shows an error at each field', () => {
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

it('shows errors that the screen adds, until they are deleted or the form is validated again', () => {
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

it('validates a new password, lists the rules that it breaks, and ignores an unmounted field', () => {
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

it('applies a rule with a trigger on that event, and the others only when the form is validated', () => {
  const changes: string[] = [];
  const Reset = FormKit.create({ name: 'reset' })(({ form: given }: { form: Form }) => {
    form = given;
    const { getFieldDecorator, errorList } = given;
    const rules = [
      { pattern: /^.{3,}$/, message: 'Too short' },
      { pattern: /^\D*$/, message: 'No digits', trigger: 'onChange' as const },
    ];
    const onChange = (value: string) => void changes.push(value);
    return <FormItem {...{ getFieldDecorator, errorList }} name="a" label="A" fieldOption={{ rules, onChange }} />;
  });
  render(<Reset />);
  type('A', 'x');
  expect(errors()).toEqual([]);
  type('A', 'x1');
  expect(errors()).toEqual(['No digits']);
  type('A', 'xy');
  expect(errors()).toEqual([]);
  expect(check()).toEqual([false, { a: 'xy' }]);
  expect([errors(), changes]).toEqual([['Too short'], ['x', 'x1', 'xy']]);
});

it('accepts an e-mail address or a mobile number with its country code, selections and a scanned card', async () => {
  const Card = FormKit.create<Record<string, unknown>>({ name: 'card' })(({ form: given }) => {
    const { getFieldDecorator, errorList } = given;
    const bound = { getFieldDecorator, errorList };
    values = () => given.getFieldValue();
    return (
      <>
        <FormItem {...bound} name="card" label="Card" inputProps={{ changeValue: { key: 'scanned' } }} />
        <FormItem {...bound} type="multiInput" name="who" label="Who" />
        <FormItem
          {...bound}
          type="selectInput"
          name="area"
          label="Area"
          fieldOption={{ defaultValue: 'Kowloon' }}
          inputProps={{ data: ['Central', 'Kowloon'] }}
        />
        <FormItem {...bound} type="selectInputIndex" name="day" label="Day" inputProps={{ data: ['Mon', 'Tue'] }} />
      </>
    );
  });
  let values: () => object = () => ({});
  renderUnderOverlays(<Card />);
  const choose = async (name: string, row: string) => {
    fireEvent.click(screen.getByRole('button', { name }));
    await advanceTime(300);
    fireEvent.click(screen.getByText(row));
    fireEvent.click(screen.getByRole('button', { name: 'OK' }));
    await advanceTime(300);
  };
  expect(values()).toEqual({ area: ['Kowloon'], day: [0] });

  act(() => EventEmitter.emit('scanned', '296000'));
  expect(screen.getByRole('textbox', { name: 'Card' })).toHaveValue('296000');
  await choose('Area Kowloon', 'Central');
  await choose('Day Mon', 'Tue');
  type('Who', ' 12345 ');
  expect(values()).toEqual({ card: '296000', area: ['Central'], day: 1, who: { inputValue: '12345' } });

  type('Who', '51234567');
  expect(values()).toMatchObject({ who: { inputValue: '51234567', phonePrefixValue: '+852' } });
  await choose('Country code +852', 'CN(+86)');
  expect(values()).toMatchObject({ who: { phonePrefixValue: '+86' } });
  fireEvent.click(screen.getByRole('button', { name: 'No country code' }));
  expect(values()).toMatchObject({ who: { inputValue: '51234567', phonePrefixValue: undefined } });
  type('Who', '51234568');
  expect(screen.getByRole('button', { name: 'Country code +852' })).toBeInTheDocument();
  expect(values()).toMatchObject({ who: { inputValue: '51234568', phonePrefixValue: '+852' } });
});

it('shows an error at the validated field, and marks the label of the field that caused it', () => {
  const before = ({ from, until }: { from?: string; until?: string }) =>
    from && until && from > until ? { message: 'Ends before it begins', dependName: 'from' } : undefined;
  const Week = FormKit.create({ name: 'week' })(({ form: given }: { form: Form }) => {
    form = given;
    const { getFieldDecorator, errorList } = given;
    const bound = { getFieldDecorator, errorList, Prefix: () => <Text>Day</Text> };
    return (
      <>
        <FormItem {...bound} name="from" label="From" />
        <FormItem
          {...bound}
          name="until"
          label="Until"
          labelStyle={{ opacity: 0.9 }}
          fieldOption={{ rules: [{ validator: (_, values) => before(values) }] }}
        />
      </>
    );
  });
  render(<Week />);
  const colour = (label: string) => getComputedStyle(screen.getByText(label)).color;
  const usual = colour('From');
  expect([screen.getAllByText('Day').length, getComputedStyle(screen.getByText('Until')).opacity]).toEqual([2, '0.9']);
  type('From', '5');
  type('Until', '3');
  check();
  expect(errors()).toEqual(['Ends before it begins']);
  expect([colour('From') === usual, colour('Until') === usual]).toEqual([false, true]);
});

it('closes the keyboard on Android when the focused field is removed', () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  const dismiss = vi.spyOn(Keyboard, 'dismiss');
  const { rerender } = render([<TextField key="name" label="Name" />, <TextField key="city" label="City" />]);
  fireEvent.focus(screen.getByRole('textbox', { name: 'City' }));
  rerender([<TextField key="city" label="City" />]);
  expect(dismiss).not.toHaveBeenCalled();
  rerender([]);
  expect(dismiss).toHaveBeenCalledOnce();
});

it('lets TalkBack read the label of a filled field', () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  render([<TextField key="floor" label="Floor" value="12" />, <TextField key="flat" label="Flat" value="" />]);
  const isRead = (label: string) => !screen.getByText(label).closest('[aria-hidden=true]');
  expect([isRead('Floor'), isRead('Flat')]).toEqual([true, false]);
});
