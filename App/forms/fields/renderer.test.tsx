/*
 * Renders form fields in a React tree, sends them DOM events and checks what the shopper would see
 * or hear as well as the values the form ends up with. Most tests go through `renderForm`, which
 * keeps the field records in state, draws one `FieldRenderer` per record and returns a reader for
 * the current values. A test then types, taps or blurs and compares that reader's result with the
 * screen. `PickerInput` and `BlinkInput` are also drawn directly, where a test has to change a
 * prop from outside. Sheets and highlights take time, so those tests advance the clock between
 * steps.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, it, vi } from 'vitest';
import type { FieldOption, FormField } from '@/services/forms/records';
import { store } from '@/store';
import FormActions from '@/store/forms/slice';
import CustomModuleActions from '@/store/home/slice';
import OrderActions from '@/store/orders/slice';
import { advanceTime, renderUnderOverlays } from '../../../tests/overlays';
import { BlinkInput } from './BlinkInput';
import { FieldFocusOrder } from './FieldFocusOrder';
import { FieldRenderer, type FieldRendererProps } from './FieldRenderer';
import { PickerInput } from './PickerInput';

/**
 * Leaves out `data` because the form's state supplies it. The props are spread last in `Form`, so
 * a `data` given here would replace that state.
 */
type Own = Omit<Partial<FieldRendererProps>, 'data'>;

/** Renders fields as a form does. Returns a function that reads their current values. */
function renderForm(first: readonly FormField[], props: Own = {}) {
  // Reassigned on each render of `Form`. That is why `renderForm` returns a function: a returned
  // object would stay at the values of the first render.
  let values: Record<string, unknown> = {};
  function Form() {
    const [fields, setFields] = useState(first);
    // Holds `inputValue` alone, so an untouched field is undefined here even if it has a default.
    // `toEqual` ignores undefined keys, which lets tests expect `{}` or list just the fields that
    // changed.
    values = Object.fromEntries(fields.map(({ name = '', inputValue }) => [name, inputValue]));
    // The callback gives the new text for a field, or undefined to leave it alone. An empty string
    // is a real change, hence the comparison with undefined below. The updater function lets
    // several changes within one event build on each other.
    const set = (isChanged: (field: FormField, index: number) => string | undefined) =>
      setFields((old) =>
        old.map((field, index) => {
          const inputValue = isChanged(field, index);
          return inputValue === undefined ? field : { ...field, inputValue, isEdited: true };
        }),
      );
    // `onChange` finds its field by index, `onMultiChange` by name. For a name outside the list
    // `indexOf` gives -1, and `changed[-1]` is undefined, so that field stays as it is.
    return (
      <FieldFocusOrder>
        {fields.map((field, index) => (
          <FieldRenderer
            key={field.name}
            data={fields}
            field={field}
            index={index}
            onChange={(value, at) => set((_, i) => (i === at ? value : undefined))}
            onMultiChange={(names, changed) => set(({ name = '' }) => changed[names.indexOf(name)])}
            {...props}
          />
        ))}
      </FieldFocusOrder>
    );
  }
  renderUnderOverlays(<Form />);
  return () => values;
}

/**
 * Replaces the whole text in one change event. Password inputs have no `textbox` role, so they
 * can't be reached this way and need `field` with `fireEvent.change`.
 */
const type = (name: string, value: string) =>
  fireEvent.change(screen.getByRole('textbox', { name }), { target: { value } });
const field = (name: string) => screen.getByLabelText(name);

it('gives each field its keyboard and autofill settings, and moves the focus with the "next" key', () => {
  const values = renderForm([
    { name: 'email', type: 'TEXT', label: 'E-mail*' },
    { name: 'heading', type: 'TITLE', label: 'Sign in' },
    { name: 'passphrase', type: 'PASSWORD', label: 'Password' },
    { name: 'invitationCodes', type: 'TEXT', label: 'Invitation' },
    { name: 'otpVerify', type: 'TEXT', label: 'Code' },
  ]);
  // The label is "E-mail*", yet an exact lookup of "E-mail" finds the input: the asterisk has to
  // be kept out of the label's text and turned into `aria-required`.
  expect(field('E-mail')).toHaveAttribute('autocomplete', 'email');
  expect(field('E-mail')).toHaveAttribute('inputmode', 'email');
  expect(field('E-mail')).toHaveAttribute('aria-required', 'true');
  // Compare the later test of a field named `password` that has rules, which expects
  // `new-password`.
  expect(field('Password')).toHaveAttribute('autocomplete', 'current-password');
  expect(field('Code')).toHaveAttribute('autocomplete', 'one-time-code');

  act(() => field('E-mail').focus());
  // Android's keyboards are still composing the word.
  fireEvent.keyDown(field('E-mail'), { key: 'Enter', keyCode: 13, isComposing: true });
  // The title between the two inputs can't take the focus and has to be skipped.
  expect(field('Password')).toHaveFocus();
  // The key reads "next" while another input follows, and "done" on the last one.
  expect([field('Password'), field('Code')].map((one) => one.getAttribute('enterkeyhint'))).toEqual(['next', 'done']);

  // As Chinese keyboards type "@" and the full stop.
  type('E-mail', 'chan＠larchmart。example');
  // Windows also copies the space after a word.
  type('Invitation', 'FRIEND7 ');
  // No blur has happened yet, so the full-width characters and the trailing space are already
  // corrected in the value that the change event stores.
  expect(values()).toMatchObject({ email: 'chan@larchmart.example', invitationCodes: 'FRIEND7' });
});

it('validates a field on blur, not while the shopper is typing', () => {
  // "El" has two characters, one fewer than `min`, so it breaks the rule from the start and just
  // the moment of the message is tested.
  const constraints = [{ type: 'length', parameters: { min: 3, max: 50 }, message: 'Too short' }];
  const onEndEditing = vi.fn();
  renderForm([{ name: 'street', type: 'TEXT', label: 'Street', constraints }], { onEndEditing });
  type('Street', 'El');
  expect(screen.queryByRole('alert')).toBeNull();
  fireEvent.blur(field('Street'));
  expect(screen.getByRole('alert')).toHaveTextContent('Too short');
  expect(field('Street')).toHaveAccessibleDescription('Too short');
  // Comparing the complete list of calls also proves that typing reported nothing. The third
  // argument is the label "Street", not the field's name "street".
  expect(onEndEditing.mock.calls).toEqual([[{}, 'Too short', 'Street']]);
});

const optionList = [
  { id: '852', label: '+852' },
  { id: '853', label: '+853' },
];
/**
 * Both fields have defaults but no `inputValue`, so the values read as `{}` until something is
 * changed.
 */
const MOBILE = [
  { name: 'mobileCountryCode', type: 'MOBILE_COUNTRY_CODE', defaultValue: '852', optionList },
  { name: 'mobileNumber', type: 'SPECIAL_MOBILE_PHONE', isMobile: true, label: 'Mobile', defaultValue: '91234567' },
];
/**
 * Finds the button by the code it shows, so 852 must still be selected when this is called.
 * Tapping "+853" just marks the option and "OK" confirms it; the waits let the sheet open and
 * close.
 */
async function chooseMacao() {
  fireEvent.click(screen.getByRole('button', { name: 'Country code +852' }));
  await advanceTime(300);
  fireEvent.click(screen.getByText('+853'));
  fireEvent.click(screen.getByRole('button', { name: 'OK' }));
  await advanceTime(300);
}

it('removes the country code from a pasted phone number, even if it is chosen later', async () => {
  const values = renderForm(MOBILE);
  // Pasted while 852 is still selected. The prefix matches the selected code only after the next
  // step, so choosing a code has to lead to the number being cleaned as well.
  type('Mobile', '+853 6123 4567');
  await chooseMacao();
  expect(values()).toEqual({ mobileCountryCode: '853', mobileNumber: '61234567' });
  expect(field('Mobile')).toHaveValue('61234567');
});

it('keeps the chosen country code, and removes it and separators from a typed phone number', async () => {
  const values = renderForm(MOBILE);
  // Showing the defaults must not write them into the form's values.
  expect(values()).toEqual({});
  type('Mobile', '+852 6123 4567');
  await chooseMacao();
  // The field must not show another number than the one that is sent.
  fireEvent.blur(field('Mobile'));
  expect(field('Mobile')).toHaveValue(String(values().mobileNumber));
  // The rows are typed one after another into the same input, with 853 selected throughout. They
  // cover a code with and without "+", invisible direction marks, and full-width, Arabic and
  // Persian digits. Text that is no number stays whole, and clearing the field gives an empty
  // string, not undefined.
  for (const [typed, digits] of [
    ['5123 4567', '51234567'],
    ['+853 6123 4567', '61234567'],
    ['853-6123-4567', '61234567'],
    ['\u202A+853 ６１２３４５６７\u202C', '61234567'],
    // With a non-breaking hyphen, from a web page.
    ['6123\u20114567', '61234567'],
    ['٦١٢٣٤٥٦٧', '61234567'],
    ['۶۱۲۳۴۵۶۷', '61234567'],
    ['chan@larchmart.example', 'chan@larchmart.example'],
    ['', ''],
  ] as const) {
    // React ignores a change event whose text equals what the input already holds, so a new row
    // must differ from what the row before it left there.
    type('Mobile', typed);
    expect(values()).toEqual({ mobileCountryCode: '853', mobileNumber: digits });
  }
  expect(field('Mobile')).toHaveValue('');
});

it('lets the shopper correct a number without its hidden country code, which is sent separately', () => {
  const values = renderForm([
    { name: 'mobileCountryCode', type: 'HIDDEN', defaultValue: '852' },
    { name: 'mobileNumber', type: 'TEXT', label: 'Mobile', defaultValue: '91234567' },
  ]);
  // Starts from the text the input shows, as a shopper would, and corrects one digit: 91234567
  // becomes 91234568.
  const { value } = field('Mobile') as HTMLInputElement;
  type('Mobile', value.replace('7', '8'));
  expect(values()).toMatchObject({ mobileNumber: '91234568' });
});

it('keeps the "+" of a number that is sent with its country code', () => {
  const values = renderForm([{ name: 'mobileNumber', type: 'MOBILE_WITH_COUNTRY_CODE', label: 'Mobile' }]);
  type('Mobile', '+44 7911-123456');
  // Spaces and hyphens go, but the "+" stays, because no separate field carries the country code
  // here.
  expect(values()).toEqual({ mobileNumber: '+447911123456' });
});

it('shows the name of a read-only choice instead of its code', () => {
  const optionList = [{ id: 'HKI', label: 'Hong Kong Island' }];
  renderForm([{ name: 'area', type: 'SELECT', displayType: ['TWO_COL_READ_ONLY'], defaultValue: 'HKI', optionList }]);
  // The default "HKI" is looked up in `optionList`, and its label is shown.
  expect(screen.getByText('Hong Kong Island')).toBeVisible();
});

it('keeps the lines of an address apart', () => {
  const defaultValue = 'Flat A\nBlock B';
  renderForm([{ name: 'home', type: 'TEXT', specialType: 'MULTILINE', label: 'Home', defaultValue }]);
  // A single-line input strips line breaks from its value, so this passes only with a multi-line
  // text area.
  expect(field('Home')).toHaveValue(defaultValue);
});

it('does not change the text while an input method composes it, only on blur', () => {
  const values = renderForm([
    { name: 'email', type: 'TEXT', label: 'E-mail' },
    { name: 'mobileNumber', type: 'SPECIAL_MOBILE_PHONE', isMobile: true, label: 'Mobile' },
  ]);
  for (const name of ['E-mail', 'Mobile']) {
    // Pinyin input methods separate syllables.
    for (const composed of ['mei', 'mei l', 'mei ling']) {
      type(name, composed);
      // Rewriting the text at this point would interrupt the composition, so even the space in
      // "mei l" has to stay in the input until blur.
      expect(field(name)).toHaveValue(composed);
    }
    fireEvent.blur(field(name));
    expect(field(name)).toHaveValue('meiling');
  }
  expect(values()).toEqual({ email: 'meiling', mobileNumber: 'meiling' });
});

it('applies the rules for a date to the whole date, not to its month', async () => {
  // Needs a full date such as 1970-01-01. A month on its own would not match, so checking the
  // value of the month's picker would show the message.
  const day = { type: 'pattern', message: 'Not a date', parameters: { regex: String.raw`^\d{4}-\d\d-\d\d$` } };
  const values = renderForm([{ name: 'visitedOn', type: 'DATE', label: 'Visit', constraints: [day] }]);
  fireEvent.click(screen.getByRole('button', { name: /^Visit, Month/ }));
  await advanceTime(300);
  fireEvent.click(screen.getByRole('button', { name: 'OK' }));
  await advanceTime(300);
  // The month was confirmed without choosing another, and a complete date is stored, with its year
  // and day filled in.
  expect(values()).toEqual({ visitedOn: '1970-01-01' });
  expect(screen.queryByText('Not a date')).toBeNull();
});

it('shows the known country code, and requests the others when it is tapped', async () => {
  // A spy without its own implementation still calls the real `dispatch`, so the store goes on
  // working.
  const load = vi.spyOn(store, 'dispatch');
  // The first field has no `optionList`, so the "+852" on its button has to come from the default
  // value.
  renderForm([
    { name: 'code', type: 'MOBILE_COUNTRY_CODE', defaultValue: '852', fieldOptionType: 'MOBILE_COUNTRY_CODE' },
    { name: 'mobileNumber', type: 'SPECIAL_MOBILE_PHONE', isMobile: true, label: 'Mobile' },
  ]);
  fireEvent.click(screen.getByRole('button', { name: 'Country code +852' }));
  expect(load).toHaveBeenCalledWith(FormActions.getFieldOption('MOBILE_COUNTRY_CODE'));
});

it('requires a field as soon as another answer makes it necessary', () => {
  // Shared by two fields of different types. Neither has a `required` constraint: the special
  // type, together with the topic "STORE", is what makes them mandatory.
  const visit = { dependsOnField: 'topic', dependsOnFieldValueIsIn: ['STORE'], specialType: 'REQUIRED_CHECK' };
  renderForm(
    [
      { name: 'topic', type: 'TEXT', label: 'Topic', defaultValue: 'STORE' },
      { name: 'visitedOn', type: 'DATE', label: 'Visit', ...visit },
      { name: 'shop', type: 'TEXT', label: 'Shop', ...visit },
    ],
    { isSubmitError: true },
  );
  const missing = 'Please fill this in';
  // The picker is a button, so its error is read out at the end of its name, while the text input
  // below carries the error as its description.
  expect(screen.getByRole('button', { name: new RegExp(`^Visit, Month, .*${missing}$`) })).toBeInTheDocument();
  expect(field('Shop')).toHaveAttribute('aria-required', 'true');
  expect(field('Shop')).toHaveAccessibleDescription(missing);
});

it('keeps the promotion channels in sync with the checkbox that declines them all', () => {
  // The parent starts as "true", meaning that everything is declined. The channels have no value
  // yet, which counts as "false".
  const values = renderForm([
    { name: 'receivePromotions', type: 'CHECKBOX_SELECT_ALL', label: 'None', inputValue: 'true' },
    ...['bySMS', 'byEmail', 'byPhone', 'byPost'].map((name) => ({ name, type: 'RADIO', label: name })),
  ]);
  const tap = (name: string) => fireEvent.click(screen.getByRole('checkbox', { name }));
  tap('byEmail');
  // One channel is on, so the parent becomes `String(!true)`, "false". Channels that are off and
  // were not tapped are left out of the change.
  expect(values()).toMatchObject({ receivePromotions: 'false', byEmail: 'true' });
  tap('byEmail');
  // `byEmail` is included although it is now off, because it is the one that was tapped. No
  // channel is on any more, so the parent returns to "true".
  expect(values()).toMatchObject({ receivePromotions: 'true', byEmail: 'false' });
  tap('None');
  // Tapping the parent switches it from "true" to "false", and each channel then gets
  // `String('false' === 'false')`, "true".
  expect(values()).toEqual({
    receivePromotions: 'false',
    bySMS: 'true',
    byEmail: 'true',
    byPhone: 'true',
    byPost: 'true',
  });
});

it('shows a dependent field only while the other field has the right value', () => {
  renderForm([
    { name: 'gift', type: 'CHECKBOX', label: 'It is a gift' },
    { name: 'card', type: 'TEXT', label: 'Greeting', dependsOnField: 'gift', dependsOnFieldValueIsIn: ['true'] },
  ]);
  // The checkbox has neither an input nor a default value, so it counts as an empty string, which
  // is not in the list `['true']`.
  expect(screen.queryByLabelText('Greeting')).toBeNull();
  fireEvent.click(screen.getByRole('checkbox'));
  expect(field('Greeting')).toBeInTheDocument();
});

it('announces the new address search even if the first field is hidden', () => {
  const onOpen = vi.fn();
  // The only field is hidden and draws no widget of its own, yet the reminder's link must still
  // appear.
  renderForm([{ name: 'addressSource', type: 'HIDDEN' }], {
    showUpdateReminder: true,
    toggleAddressBottomSheet: onOpen,
  });
  fireEvent.click(screen.getByRole('link'));
  expect(onOpen).toHaveBeenCalledWith(true);
});

it('fills in the street and area from one address search', () => {
  const searchAddress = vi.fn<NonNullable<FieldRendererProps['searchAddress']>>();
  const values = renderForm(
    [
      { name: 'streetName', type: 'TEXT', label: 'Street' },
      { name: 'area', type: 'SELECT', fieldOptionType: 'AREA', label: 'Area' },
      { name: 'district', type: 'SELECT', fieldOptionType: 'DISTRICT', label: 'District', defaultValue: 'old' },
    ],
    { searchAddress, formId: 'mobileAccountCreateDeliveryAddressForm_smartAddress' },
  );
  // The street is a button here, not a text box, and tapping it hands `searchAddress` an object
  // with the `updateAddress` callback.
  fireEvent.click(screen.getByRole('button', { name: /^Street/ }));
  // The test plays the part of the search and answers through that callback. If the search had not
  // been called, `?.` would skip the answer and the next assertion would fail.
  act(() => searchAddress.mock.lastCall?.[0].updateAddress({ text: ' 5 Elm Lane ', area: 'KLN', district: '' }));
  // The street is trimmed. The empty district writes nothing: an empty string there would fail
  // `toEqual`, so the field keeps just its default.
  expect(values()).toEqual({ streetName: '5 Elm Lane', area: 'KLN' });
  expect(screen.getByRole('button', { name: 'Street, 5 Elm Lane' })).toBeInTheDocument();
});

it('shows an error when a change of area clears the district after a failed submit', () => {
  const customConstraint = (value: string) => (value ? null : 'Missing');
  const district = (value: string) => (
    <PickerInput
      label="District"
      value={value}
      onChangeText={vi.fn()}
      isSubmitError
      customConstraint={customConstraint}
    />
  );
  const { redraw } = renderUnderOverlays(district('East'));
  // The value changes through the prop, without any action in the picker, so neither a tap nor a
  // blur can trigger the check.
  redraw(district(''));
  expect(screen.getByRole('button', { name: /^District, .*Missing$/ })).toBeInTheDocument();
  redraw(district('Southern'));
  expect(screen.getByRole('button', { name: 'District, Southern' })).toBeInTheDocument();
});

it('lists the rules that a new password breaks while it is typed', () => {
  const rule = (regex: string, message: string) => ({ type: 'pattern', parameters: { regex }, message });
  // The `required` rule has no message; the two patterns are the ones looked up in the list below.
  const constraints = [{ type: 'required' }, rule('\\d', 'A digit'), rule('[A-Z]', 'A capital letter')];
  renderForm([{ name: 'password', type: 'PASSWORD', label: 'Password', constraints }]);
  expect(field('Password')).toHaveAttribute('autocomplete', 'new-password');
  // "larch2026" has digits but no capital letter, so it meets the first pattern and breaks the
  // second. No blur follows: the list has to react to typing.
  fireEvent.change(field('Password'), { target: { value: 'larch2026' } });
  expect(screen.getByRole('checkbox', { name: 'A digit' })).toBeChecked();
  expect(screen.getByRole('checkbox', { name: 'A capital letter' })).not.toBeChecked();
  expect(screen.getByRole('alert')).toHaveTextContent('A capital letter');
});

it('keeps the chosen products in the order in which they were selected', () => {
  const entries = ['P0', 'P1', 'P2'].map((baseProduct, entryNumber) => ({
    entryNumber,
    product: { baseProduct, zuduBrandName: 'Elm', name: baseProduct },
  }));
  // Dispatched before rendering, because the choices are built from the order in the store rather
  // than from the field.
  store.dispatch(OrderActions.getOrderDetailSuccess({ entries }));
  const values = renderForm([{ name: 'products', type: 'MULTI_SELECTION', label: 'Which?' }]);
  // P0 is tapped twice: the selection grows to P2, P0, P1, and the last tap removes P0, leaving
  // "P2,P1".
  for (const name of ['P2', 'P0', 'P1', 'P0']) fireEvent.click(screen.getByRole('checkbox', { name: `Elm ${name}` }));
  expect(values()).toEqual({ products: 'P2,P1' });
});

it('highlights a list once after it was filled in automatically', async () => {
  const draw = (inputValue?: string) => (
    <BlinkInput animation data={{ inputValue }} arrSelected={[]}>
      <span>Area</span>
    </BlinkInput>
  );
  // The highlight is an extra element next to the span, so the parent has two children while it is
  // lit.
  const isLit = () => screen.getByText('Area').parentElement?.childElementCount === 2;
  const { redraw } = renderUnderOverlays(draw('HKI'));
  // A value that is there from the first render is not a change and must not light up.
  expect(isLit()).toBe(false);
  redraw(draw('KLN'));
  expect(isLit()).toBe(true);
  await advanceTime(1500);
  expect(isLit()).toBe(false);
});

it('renders the other fields when one crashes, and treats an unknown type as a text field', () => {
  // Keeps the expected crash out of the test output and records that it was reported.
  const report = vi.spyOn(console, 'error').mockReturnValue();
  // A plain object has no array methods, so drawing the choices throws. The second field shows
  // that the crash stays within its own field.
  const values = renderForm([
    { name: 'broken', type: 'SELECT', label: 'Area', optionList: {} as FieldOption[] },
    { name: 'new', type: 'HOLOGRAM', label: 'Hologram' },
  ]);
  expect(report).toHaveBeenCalled();
  type('Hologram', 'a cat');
  expect(values()).toEqual({ new: 'a cat' });
});

it('links to the terms that the shopper accepts, even if they load late', async () => {
  const held = renderForm([{ name: 'terms', type: 'CHECKBOX', specialType: 'TNC', label: 'I accept the %RULES%*' }]);
  // Until the terms are in the store, the placeholder reads "…". The asterisk is not part of the
  // name.
  expect(screen.getByRole('checkbox', { name: 'I accept the …' })).toBeInTheDocument();
  const rules = { key: 'RULES', title: 'house rules', value: '<p>No running</p>' };
  // `void` makes the callback return undefined, since `act` would treat a returned promise as
  // asynchronous work.
  act(() => void store.dispatch(CustomModuleActions.setStaticContent([rules])));
  fireEvent.click(screen.getByRole('checkbox', { name: 'I accept the house rules' }));
  expect(held()).toEqual({ terms: 'true' });
  fireEvent.click(screen.getByRole('link', { name: 'house rules' }));
  await advanceTime(500);
  expect(screen.getByText('No running')).toBeInTheDocument();
});
