/*
 * Drives `FormView` through its `ref` and its rendered inputs, with mocked request functions
 * instead of a server. `open` mounts a form as plain views and returns helpers to type, submit,
 * redraw and read what was posted. `drawn` plays the screen's part: it turns normal fields into
 * labelled inputs with their error codes, and the other rows it receives into text. Actions run in
 * an async `act`, so that requests and state updates settle before the next expectation.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { Text, TextInput } from 'react-native';
import { expect, it, vi } from 'vitest';
import type { FormDefinition, FormField } from '@/services/forms/records';
import { FormType, FormView, type FormViewHandle, type FormViewItem, type FormViewProps } from '../index';

const required = [{ type: 'required', msgCode: 'MISSING' }];
const text = (name: string, more: FormField = {}): FormField => ({ name, type: 'TEXT', dtoFields: [name], ...more });
/**
 * Each step has its own path, and the whole form has another. `channels` starts as `'true'`, which
 * hides `reason`, so that required field does not block the first step.
 */
const order: FormDefinition = {
  submit: '/orders',
  steps: [
    {
      submit: 'who',
      fields: [
        text('name', { constraints: required }),
        text('channels', { dtoFields: ['channels#EMAIL'], defaultValue: 'true' }),
        text('reason', { constraints: required, dependsOnField: 'channels', dependsOnFieldValueIsIn: ['false'] }),
      ],
    },
    { submit: 'where', fields: [text('street', { constraints: required })] },
  ],
};

/**
 * A row holds one component or several, so both are made into a list. A row with neither key nor
 * name reads `none`.
 */
const labelOf = ({ component, key }: FormViewItem) =>
  key || [component].flat().map((one) => ('name' in one ? one.name : ''))[0] || 'none';
const drawn = (item: FormViewItem) => {
  if (item.type !== FormType.NORMAL_FIELD) return <Text>{labelOf(item)}</Text>;
  const { name } = item.component;
  // The input shows the value the form holds, so a change that the form ignores would not appear.
  const entry = item.stepValues.find(({ field }) => field.name === name);
  return (
    <>
      <TextInput
        accessibilityLabel={name}
        value={(entry?.value as string | undefined) ?? ''}
        onChangeText={(value) => void item.onValueUpdate(item.component, value)}
      />
      {entry?.error?.map((code) => (
        <Text key={code}>{`${name}: ${code}`}</Text>
      ))}
    </>
  );
};

async function open(props: Partial<FormViewProps> = {}) {
  const client = { get: vi.fn(), post: vi.fn(), put: vi.fn(), patch: vi.fn() };
  // By default a request succeeds and answers with its path; cases replace this to fail, wait or
  // answer differently.
  for (const way of Object.values(client)) way.mockImplementation(async (path: string) => ({ path }));
  const ref = createRef<FormViewHandle>();
  // `more` comes last, so a redraw can replace what `open` received. A `requestClient` in `props`
  // likewise replaces the mocks above, which then see no calls.
  const form = (more: Partial<FormViewProps> = {}) => (
    <FormView
      ref={ref}
      formData={order}
      requestClient={client}
      network={(start) => start()}
      centerApiPath="/api"
      componentList={drawn}
      returnComponentArray
      {...props}
      {...more}
    />
  );
  const { rerender } = render(form());
  // Lets the requests made on mounting finish before a case begins.
  await act(async () => {});
  // Collects the arguments of each callback. Cases empty it with `splice(0)`, to see just what the
  // next submit adds.
  const told: unknown[][] = [];
  return {
    ref,
    ...client,
    told,
    redraw: async (more: Partial<FormViewProps>) => act(async () => rerender(form(more))),
    enter: (name: string, value: string) =>
      act(async () => void fireEvent.change(screen.getByLabelText(name), { target: { value } })),
    submit: (options = {}) =>
      act(async () => ref.current?.onSubmitBtnClick({ onCallApiCallback: (...args) => told.push(args), ...options })),
    sent: () => client.post.mock.calls.map(([path, body]) => [path as string, body as object]),
  };
}
/**
 * Lists the visible normal fields in order; combined, special and custom rows are drawn as text
 * and do not appear.
 */
const fields = () => screen.queryAllByRole('textbox').map((field) => field.getAttribute('aria-label'));

it('validates and sends each step, then the whole form, without duplicates from a resent step', async () => {
  const onFormViewEnd = vi.fn();
  const { enter, submit, sent, told, post } = await open({ onFormViewEnd, acceptLanguage: 'zh' });
  expect(fields()).toEqual(['name', 'channels']);
  // The empty required field shows its code and passes it to the callback, and nothing is sent.
  await submit();
  expect([screen.getByText('name: MISSING').textContent, told.splice(0), sent()]).toEqual([
    'name: MISSING',
    [[['MISSING']]],
    [],
  ]);

  await enter('name', 'Ka Ho');
  const who = { name: 'Ka Ho', channels: ['EMAIL'] };
  // The first submit sends the step but stays on it, so the second sends it again. `EMAIL` must
  // still occur once in `channels`, both here and later in the whole form.
  await submit({ stopUpdateStep: true });
  await submit();
  expect([fields(), told.splice(0).map(([, error, record]) => [error, record])]).toEqual([
    ['street'],
    [
      [null, who],
      [null, who],
    ],
  ]);

  await enter('street', 'Quay Street');
  // The step succeeds but the whole form fails, so the form stays on its last step and can be
  // submitted again.
  post.mockImplementation(async (path: string) => {
    if (path.includes('orders')) throw new Error('Busy');
  });
  await submit();
  expect([fields(), told.splice(0)]).toEqual([['street'], [[undefined, new Error('Busy')]]]);
  // `mockReset` also forgets earlier calls, so `sent()` covers the second attempt alone: the step
  // and the whole form are both posted again.
  post.mockReset().mockResolvedValue('Thank you');
  await submit();
  const whole = { ...who, street: 'Quay Street' };
  expect([sent(), told]).toEqual([
    [
      ['/api/where?lang=zh', { street: 'Quay Street' }],
      ['/api/orders?lang=zh', whole],
    ],
    [[undefined, null, whole]],
  ]);
  expect(onFormViewEnd.mock.calls).toEqual([['Thank you']]);
});

it('sends once on a double tap, and URL-encodes the whole form if set so', async () => {
  // With the value `'true'` this becomes the object `{"type":"NEWS","isGiven":"true"}`.
  const news = text('news', { dtoFields: ['consents#type,NEWS,isGiven'], defaultValue: 'true' });
  const formData = { ...order, requestMethod: 'PUT', steps: [{ submit: 'where', fields: [news, text('street')] }] };
  const { enter, ref, post, put, sent } = await open({ formData, submitType: 1 });
  await enter('street', '1&2 Quay Street');
  // The post stays open until `answer` is called, so the second tap arrives while the first is
  // still being sent.
  let answer = () => {};
  post.mockReturnValue(new Promise<void>((resolve) => (answer = resolve)));
  await act(async () => {
    void ref.current?.onSubmitBtnClick();
    void ref.current?.onSubmitBtnClick();
  });
  expect(sent()).toHaveLength(1);
  await act(async () => answer());
  // `PUT` applies to the whole form, while the step before it was posted. An unencoded `&` would
  // cut the street off after `1`; as `%26` it stays part of the value.
  const headers = { 'Content-Type': 'application/x-www-form-urlencoded' };
  const consents = encodeURIComponent('{"type":"NEWS","isGiven":"true"}');
  const body = `consents=${consents}&street=1%262%20Quay%20Street`;
  expect(put.mock.calls).toEqual([['/api/orders?lang=en', body, { headers }]]);
});

it('shows an error at each invalid field, even if another field or a default value caused it', async () => {
  const same = { type: 'equalsTo', msgCode: 'DIFFERS', parameters: { fieldCompare: 'password' } };
  const digits = { type: 'pattern', msgCode: 'DIGITS', parameters: { regex: '^\\d+$' } };
  const fields = [
    text('password'),
    text('again', { constraints: [same] }),
    text('floor', { constraints: [digits], defaultValue: 'G' }),
  ];
  const { enter, submit, sent } = await open({ formData: { steps: [{ fields }] } });
  // The two fields match after the second entry, and the third breaks the match from the other
  // side. `again` must then show the error although `password` was edited last.
  for (const [name, value] of [
    ['password', 'Larch'],
    ['again', 'Larch'],
    ['password', 'Larch2026'],
  ] as const)
    await enter(name, value);
  await submit();
  // `floor` was not touched: its default `G` fails the digits rule.
  expect(screen.getAllByText(/: /).map(({ textContent }) => textContent)).toEqual(['again: DIFFERS', 'floor: DIGITS']);
  expect(sent()).toEqual([]);
});

it('loads a form with its options, and reloads dependent options when the parent changes', async () => {
  const area = text('area', { type: 'SELECT', fieldOptionType: 'AREA' });
  const district = text('district', { fieldOptionType: 'DISTRICT', fieldOptionParentField: 'area' });
  // Each option takes the last part of the path as its id, query included, so a value shows which
  // request it came from.
  const get = vi.fn(async (path: string) =>
    path.includes('/forms/')
      ? { steps: [{}, { fields: [area, district] }] }
      : { fieldOptions: [{ id: path.split('/').at(-1), label: '' }] },
  );
  const requestClient = { get, post: vi.fn(), put: vi.fn(), patch: vi.fn() };
  const { ref } = await open({ formData: 'address', requestClient });
  const values = () => ['area', 'district'].map((name) => ref.current?.getFieldInputValue(name)?.value);
  expect(values()).toEqual(['AREA?lang=en', undefined]);
  await act(async () => ref.current?.setInputValueByName('district', 'Central'));
  // A new parent value clears the `Central` just entered and loads the district options again. Its
  // slashes are encoded, so it remains a single path segment.
  await act(async () => ref.current?.setInputValueByName('area', 'a/../b'));
  expect([values(), get.mock.calls.map(([path]) => path)]).toEqual([
    ['a/../b', undefined],
    [
      '/api/forms/address?lang=en',
      '/api/fieldOption/AREA?lang=en',
      '/api/fieldOption/DISTRICT/AREA%3Flang%3Den?lang=en',
      '/api/fieldOption/DISTRICT/a%2F..%2Fb?lang=en',
    ],
  ]);
});

it('fills a form from a record, again only if that has changed, and starts after the skipped steps', async () => {
  const read = (name: string) => text(name, { dtoFieldsForDataRead: [name] });
  const steps = [{ fields: [read('name')] }, { fields: [read('street')] }, { submit: 'end', fields: [read('floor')] }];
  const record = { name: 'Ka Ho', street: 'Quay Street' };
  const formData = { submit: '/all', steps };
  // Sends the street's value under `road` as well.
  const rules = [{ targetFieldName: 'street', addDtoField: ['road'] }];
  const { redraw, enter, submit, sent } = await open({
    formData,
    setDefaultValue: record,
    skipSteps: [0, 1],
    specialHandleField: rules,
  });
  // Steps 0 and 1 are skipped, so `floor` on the third is open at once. The record's values for
  // the skipped steps are still sent with the whole form.
  await enter('floor', '8');
  // A new object with the same content in another key order must not fill the form again, or the
  // `8` would be lost.
  await redraw({ setDefaultValue: { street: 'Quay Street', name: 'Ka Ho' } });
  await submit();
  expect(sent().at(-1)).toEqual(['/api/all?lang=en', { ...record, road: 'Quay Street', floor: '8' }]);
  // This record does differ, so the form is filled again and the entered floor is gone.
  await redraw({ setDefaultValue: { ...record, name: 'Siu Man' } });
  await submit();
  expect(sent().at(-1)?.[1]).toEqual({ ...record, name: 'Siu Man', road: 'Quay Street' });
});

it('shows normal, combined, special and hidden fields, with the custom components', async () => {
  const child = (name: string) => text(name, { dependsOnField: 'way', dependsOnFieldValueIsIn: ['post'] });
  const names = ['day', 'month', 'year', 'way', 'street', 'code'];
  const formData = {
    steps: [
      {
        fields: names
          .map((name) => (name === 'street' ? child(name) : text(name)))
          .concat({ name: 'id', type: 'HIDDEN' }),
      },
    ],
  };
  const { enter } = await open({
    formData,
    combineField: [{ targetFieldNames: ['day', 'month', 'year'], key: 'birthday' }],
    specialHandleField: [{ targetFieldName: 'code', key: 'captcha' }],
    addCustomComponentInField: [
      { targetFieldNames: ['street'], key: 'map', component: <Text>Map</Text>, isUnderTheTarget: true },
    ],
    contentHeader: [<Text key="top">Welcome</Text>],
  });
  const read = () => document.body.textContent;
  // The three date fields share one `birthday` row, and `code` is drawn as `captcha`. The `map`
  // row appears although its target `street` is still hidden, while the `HIDDEN` field leaves no
  // trace. The welcome text bypasses `drawn`.
  expect([read(), fields()]).toEqual(['Welcomebirthdaymapcaptcha', ['way']]);
  await enter('way', 'post');
  expect(fields()).toEqual(['way', 'street']);
});
