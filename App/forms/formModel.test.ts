/*
 * Tests the form model without React, against the real store and a sandbox that answers its
 * requests. `open` creates a model, passes it the inputs and the store's option lists, and starts
 * it; after that, each change in the store passes them in again, much as a rerender would. Tests
 * change fields by name and then read them back or look at the `onChange` and `isSuccess` mocks.
 * Options load asynchronously, so tests either poll with `vi.waitFor` or let the sandbox come to
 * rest. Assertions without a wait are deliberate: they check what holds while a request is still
 * under way.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { setPopupOpener } from '@/components/popup/Popup';
import { FormApi } from '@/services/forms/FormApi';
import type { FormField } from '@/services/forms/records';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import FormActions from '@/store/forms/slice';
import { openSandbox } from '../../tests/sandbox';
import { createFormModel, type FormInputs } from './formModel';

const shop = openSandbox();
const alert = vi.fn();
// Records the options of each popup instead of drawing it. The returned handle has empty methods,
// so code that shows or hides the popup still works.
setPopupOpener((_, options) => {
  alert(options);
  return { show() {}, hidden() {} };
});
beforeEach(() => {
  // `failure` stays in force until it is replaced, so without this reset one test's delays and
  // errors would carry over to the next.
  Object.assign(shop, { failure: '', requests: [] });
  store.dispatch(FormActions.memberLeft());
});

/** A form on a screen; `set` changes a field by its name. */
function open(inputs: Partial<FormInputs>) {
  const given: FormInputs = { formId: 'form', onChange: vi.fn(), isSuccess: vi.fn(), defaultValues: {}, ...inputs };
  const model = createFormModel(given);
  // `next` holds for a single call. A later change in the store calls `take()` without arguments
  // and brings back the given inputs, including the step.
  const take = (next: Partial<FormInputs> = {}) =>
    model.updateInputs({ ...given, ...next }, store.getState().form.optionsList);
  store.subscribe(() => take());
  // The model needs its inputs before `start`.
  take();
  model.start();
  // Reads the fields anew at each call, and finds only those of the current step.
  const find = (name: string) => model.getFields().find((field) => field.name === name);
  return {
    ...model,
    given,
    take,
    find,
    set: (name: string, value: string) =>
      model.change(
        value,
        model.getFields().findIndex((field) => field.name === name),
      ),
  };
}
/**
 * The second step gives tests somewhere to switch to and back from.
 */
const formOf = (...fields: FormField[]) => ({ id: 'form', steps: [{ fields }, { fields: [{ name: 'later' }] }] });
const district = (more: FormField = {}): FormField => ({
  name: 'district',
  type: 'SELECT',
  fieldOptionType: 'DISTRICT',
  fieldOptionParentField: 'area',
  ...more,
});
const area: FormField = { name: 'area', type: 'SELECT', fieldOptionType: 'AREA', defaultValue: 'HKI' };

it.each<[string, string, FormField]>([
  ['', 'EAST', {}],
  ['CW', 'EAST', { autoSelectFirstOption: true }],
])('sets the district to %j when %s is not in the new area', async (expected, defaultValue, more) => {
  const form = open({ formData: formOf(area, district({ defaultValue, ...more })) });
  // The sandbox has four districts for HKI and five for KLN, so the length tells which area's list
  // has arrived.
  await vi.waitFor(() => expect(form.find('district')?.optionList).toHaveLength(4));
  form.set('area', 'KLN');
  await vi.waitFor(() => expect(form.find('district')?.optionList).toHaveLength(5));
  // EAST belongs to the old area. In the first row `'' && 'KLNCITY'` is an empty string, so the
  // district must be cleared; in the second the result is "KLNCITY", the new area's first option.
  expect(form.find('district')?.inputValue).toBe(expected && 'KLNCITY');
  // The model's own correction is reported like a change by the shopper, and names the district
  // alone.
  expect(form.given.onChange).toHaveBeenLastCalledWith(expect.anything(), [form.find('district')]);
});

it('clears the district when those of the new area cannot be loaded', async () => {
  const form = open({ formData: formOf(area, district({ defaultValue: 'EAST' })) });
  await vi.waitFor(() => expect(form.find('district')?.optionList).toHaveLength(4));
  // Set after the first list has arrived, so only the requests from here on fail.
  shop.failure = 'status=500';
  form.set('area', 'KLN');
  await vi.waitFor(() =>
    expect(form.find('district')).toMatchObject({ inputValue: '', isEdited: true, optionList: [] }),
  );
  // As the address search does.
  form.set('area', 'NT');
  // Chosen before the request for NT has failed. Once it has, the failure must not clear a
  // district that was set after the area.
  form.set('district', 'SHATIN');
  await shop.rest();
  expect(form.find('district')?.inputValue).toBe('SHATIN');
});

it('neither offers nor sends a district of the old area while those of the new one are loading', async () => {
  const form = open({
    formData: formOf(
      area,
      district({ defaultValue: 'EAST', constraints: [{ type: 'required', errorMessage: 'Missing' }] }),
    ),
  });
  await vi.waitFor(() => expect(form.find('district')?.optionList).toHaveLength(4));
  // Delays the options, which leaves time to look at the form between the two lists.
  shop.failure = 'delay=50&path=fieldOption';
  form.set('area', 'KLN');
  // Checked without waiting: the old district and its options have to go in the same call that
  // changes the area.
  expect(form.find('district')).toMatchObject({ inputValue: '', isEdited: true, optionList: [] });
  // The district is required and now empty, so the form can't be sent during the loading either.
  expect(form.given.isSuccess).toHaveBeenLastCalledWith(false);
  form.set('area', 'HKI');
  await vi.waitFor(() => expect(form.find('district')?.optionList).toHaveLength(4));
});

it('selects the first option again when the form is reopened', async () => {
  const region: FormField = { ...area, defaultValue: undefined, autoSelectFirstOption: true };
  // The second pass opens the form after the first has already loaded the options. `attempt` is
  // part of the comparison so that a failure tells which pass it was.
  for (const attempt of ['first', 'second']) {
    const form = open({ formData: formOf(region) });
    await vi.waitFor(() => expect([attempt, form.find('area')?.defaultValue]).toEqual([attempt, 'HKI']));
    form.set('area', 'KLN');
    // Leaving the step and returning must not select the first option again over the shopper's
    // KLN.
    form.take({ nowStep: 1 });
    form.take({ nowStep: 0 });
    expect(form.find('area')?.inputValue).toBe('KLN');
  }
});

it('offers all districts in a form without an area, even after one with an area', async () => {
  const address = open({ formData: formOf(area, district()) });
  await vi.waitFor(() => expect(address.find('district')?.optionList).toHaveLength(4));
  const enquiry = open({ formData: formOf(district({ fieldOptionParentField: undefined })) });
  // More than the four of HKI: the area of the form opened before must not filter this list.
  await vi.waitFor(() => expect(enquiry.find('district')?.optionList?.length).toBeGreaterThan(4));
});

it('ignores late districts of a previous area, and keeps the one from the address search', async () => {
  const form = open({ formData: formOf(area, district()) });
  await shop.rest();
  // Delays KLN alone, so its answer comes in after the one for NT, although it was requested
  // first.
  shop.failure = 'delay=80&path=DISTRICT/KLN';
  form.set('area', 'KLN');
  form.set('area', 'NT');
  form.set('district', 'SHATIN');
  await shop.rest();
  // Each option names its area, so a single district of KLN among them would add a second entry to
  // the set.
  expect(new Set(form.find('district')?.optionList?.map(({ parentId }) => parentId))).toEqual(new Set(['NT']));
  expect(form.find('district')?.inputValue).toBe('SHATIN');
});

it('shows an error for a form that cannot be loaded or has no steps', async () => {
  store.dispatch(
    BaseActions.setAppMessage([
      { messageCode: 'K7F0001', message: 'No such form' },
      { messageCode: 'GENERAL_HYBRIS_ERR_MSG', message: 'Sorry' },
    ]),
  );
  const onFormInitFailure = vi.fn();
  open({ formId: 'noForm', onFormInitFailure });
  await vi.waitFor(() => expect(onFormInitFailure).toHaveBeenCalledOnce());
  // Replaces the next answer only: a form that loads, but without steps.
  vi.spyOn(FormApi, 'getForm').mockResolvedValueOnce({ steps: [] });
  expect(open({ formId: 'loginForm_m', onFormInitFailure }).getFields()).toEqual([]);
  await vi.waitFor(() => expect(onFormInitFailure).toHaveBeenLastCalledWith({ steps: [] }));
  // One popup for each failure: the first shows the message of its own code, the second the
  // general one.
  expect(alert.mock.calls).toMatchObject([[{ content: 'No such form' }], [{ content: 'Sorry' }]]);
});

it('switches steps, and replaces the form when `renderTimestamp` changes', () => {
  const form = open({ formData: formOf({ name: 'a' }) });
  form.set('a', '1');
  form.take({ nowStep: 1 });
  expect(form.getFields()).toEqual([{ name: 'later' }]);
  form.take({ nowStep: 0 });
  expect(form.find('a')?.inputValue).toBe('1');
  // `formOf` builds a new object each time. New form data alone must not replace the form, or a
  // rerender would discard what was typed.
  form.take({ formData: formOf({ name: 'b' }) });
  expect(form.find('b')).toBeUndefined();
  form.take({ formData: formOf({ name: 'b' }), renderTimestamp: 1 });
  expect(form.find('b')).toBeDefined();
});

it('changes several fields at once, preferring exact names', () => {
  const form = open({ formData: formOf({ name: 'mobile' }, { name: 'mobileNumber' }, { name: 'Promotions' }, {}) });
  // "mobileNumber" must not end up in the similar field "mobile". "receivePromotions" has no exact
  // match and goes to "Promotions", while the field without a name stays untouched.
  form.changeMany(['mobileNumber', 'receivePromotions'], ['1', 'true']);
  expect(form.getFields().map(({ inputValue }) => inputValue)).toEqual([undefined, '1', 'true', undefined]);
  // Both changes arrive in one call, so the form's owner doesn't see a state with just one of
  // them.
  expect(form.given.onChange).toHaveBeenCalledExactlyOnceWith(expect.anything(), [
    form.find('mobileNumber'),
    form.find('Promotions'),
  ]);
});

it('marks a field as edited when the shopper changes it, not when a checkbox reports its initial value', () => {
  const form = open({ formData: formOf({ name: 'box', defaultValue: 'true' }) });
  const isMarked = (value: string) => {
    form.set('box', value);
    return form.find('box')?.isEdited;
  };
  // The first "true" equals the default and is no edit. "false" is one, and going back to "true"
  // doesn't undo the mark.
  expect(['true', 'false', 'true'].map(isMarked)).toEqual([false, true, true]);
  const empty = open({ formData: formOf({ name: 'box' }) });
  // Without a default, "false" counts as the box's initial state.
  empty.set('box', 'false');
  expect(empty.find('box')?.isEdited).toBe(false);
});

it('copies the typed e-mail address to the field that is sent', () => {
  const form = open({ formData: formOf({ name: 'inputEmail' }, { name: 'email', inputValue: 'old' }) });
  form.set('inputEmail', 'a');
  // Clearing the text has to be copied too, or the form would still send "a".
  form.set('inputEmail', '');
  expect(form.find('email')).toMatchObject({ inputValue: '', isEdited: true });
});

it('validates a login as an e-mail address only if it is not a number', () => {
  const form = open({ formData: formOf({ name: 'uid', specialType: 'MOBILE_EMAIL_LOGIN' }) });
  // Returns whether the login counts as a number, how many constraints it has, and the error for
  // it.
  const after = (value: string) => {
    form.set('uid', value);
    const { isMobile, constraints = [] } = form.find('uid') ?? {};
    return [isMobile, constraints.length, form.check(value, form.find('uid') ?? {})];
  };
  const wrong = 'Please enter a valid e-mail address';
  // One field takes these texts in turn. Going from "a" to "ab" leaves one constraint, so it isn't
  // added again with each letter, and the final number removes it.
  expect(['5', 'a', 'ab', 'a@b.hk', '51234567'].map(after)).toEqual([
    [true, 0, null],
    [false, 1, wrong],
    [false, 1, wrong],
    [false, 1, null],
    [true, 0, null],
  ]);
});

/**
 * `dtoFieldsForDataRead` names the key in `defaultValues`, which differs from the field's own
 * name.
 */
const code: FormField = {
  name: 'mobileCountryCode',
  type: 'MOBILE_COUNTRY_CODE',
  fieldOptionType: 'MOBILE_COUNTRY_CODE',
  dtoFieldsForDataRead: ['mobileNumberCountryCode'],
};

it('accepts the mobile number of a profile before the country codes have loaded', () => {
  // For code 852 the number must start with 5. The profile writes the code as "+852", unlike the
  // key here.
  const valuesCompare = { entry: [{ key: '852', value: '^5' }] };
  const mobile: FormField = {
    name: 'mobileNumber',
    dtoFieldsForDataRead: ['mobileNumber'],
    constraints: [
      { type: 'required' },
      { type: 'dynamicPattern', message: 'Wrong', parameters: { fieldCompare: 'mobileCountryCode', valuesCompare } },
    ],
  };
  const defaultValues = { mobileNumberCountryCode: '+852', mobileNumber: '51234567' };
  const form = open({ formData: formOf(code, mobile), defaultValues });
  // Checked right after opening, without waiting for the country codes.
  expect(form.given.isSuccess).toHaveBeenLastCalledWith(true);
});

it('matches a default value with options that load late', async () => {
  const form = open({ formData: formOf(code), defaultValues: { mobileNumberCountryCode: '00853' } });
  // "00853" matches no option as written; once the options are there, the field has to hold the
  // option's own form, "853".
  await vi.waitFor(() => expect(form.find('mobileCountryCode')?.inputValue).toBe('853'));
});
