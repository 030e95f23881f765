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
setPopupOpener((_, options) => {
  alert(options);
  return { show() {}, hidden() {} };
});
beforeEach(() => {
  Object.assign(shop, { failure: '', requests: [] });
  store.dispatch(FormActions.memberLeft());
});

/** A form on a screen; `set` changes a field by its name. */
function open(inputs: Partial<FormInputs>) {
  const given: FormInputs = { formId: 'form', onChange: vi.fn(), isSuccess: vi.fn(), defaultValues: {}, ...inputs };
  const model = createFormModel(given);
  const take = (next: Partial<FormInputs> = {}) => model.take({ ...given, ...next }, store.getState().form.optionsList);
  store.subscribe(() => take());
  model.start();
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
])('takes the district %j when %s is not in the new area', async (expected, defaultValue, more) => {
  const form = open({ formData: formOf(area, district({ defaultValue, ...more })) });
  await vi.waitFor(() => expect(form.find('district')?.optionList).toHaveLength(4));
  form.set('area', 'KLN');
  await vi.waitFor(() => expect(form.find('district')?.optionList).toHaveLength(5));
  expect(form.find('district')?.inputValue).toBe(expected && 'KLNCITY');
  expect(form.given.onChange).toHaveBeenLastCalledWith(expect.anything(), [form.find('district')]);
});

it('keeps no district of the old area when those of the new one cannot be loaded', async () => {
  const form = open({ formData: formOf(area, district({ defaultValue: 'EAST' })) });
  await vi.waitFor(() => expect(form.find('district')?.optionList).toHaveLength(4));
  shop.failure = 'status=500';
  form.set('area', 'KLN');
  await vi.waitFor(() =>
    expect(form.find('district')).toMatchObject({ inputValue: '', isEdited: true, optionList: [] }),
  );
  // From the address search.
  form.set('area', 'NT');
  form.set('district', 'SHATIN');
  await shop.rest();
  expect(form.find('district')?.inputValue).toBe('SHATIN');
});

it('offers and sends no district of the old area while those of the new one are on their way', async () => {
  const form = open({
    formData: formOf(
      area,
      district({ defaultValue: 'EAST', constraints: [{ type: 'required', errorMessage: 'Missing' }] }),
    ),
  });
  await vi.waitFor(() => expect(form.find('district')?.optionList).toHaveLength(4));
  shop.failure = 'delay=50&path=fieldOption';
  form.set('area', 'KLN');
  expect(form.find('district')).toMatchObject({ inputValue: '', isEdited: true, optionList: [] });
  expect(form.given.isSuccess).toHaveBeenLastCalledWith(false);
  form.set('area', 'HKI');
  await vi.waitFor(() => expect(form.find('district')?.optionList).toHaveLength(4));
});

it('chooses the first option again when the form is opened once more', async () => {
  const region: FormField = { ...area, defaultValue: undefined, autoSelectFirstOption: true };
  for (const attempt of ['first', 'second']) {
    const form = open({ formData: formOf(region) });
    await vi.waitFor(() => expect([attempt, form.find('area')?.defaultValue]).toEqual([attempt, 'HKI']));
    form.set('area', 'KLN');
    form.take({ nowStep: 1 });
    form.take({ nowStep: 0 });
    expect(form.find('area')?.inputValue).toBe('KLN');
  }
});

it('drops the districts of an area that has been left, and keeps one that the address search has found', async () => {
  const form = open({ formData: formOf(area, district()) });
  await shop.rest();
  shop.failure = 'delay=80&path=DISTRICT/KLN';
  form.set('area', 'KLN');
  form.set('area', 'NT');
  form.set('district', 'SHATIN');
  await shop.rest();
  expect(new Set(form.find('district')?.optionList?.map(({ parentId }) => parentId))).toEqual(new Set(['NT']));
  expect(form.find('district')?.inputValue).toBe('SHATIN');
});

it('tells of a form that could not be loaded, and of one without steps', async () => {
  store.dispatch(
    BaseActions.setAppMessage([
      { messageCode: 'K7F0001', message: 'No such form' },
      { messageCode: 'GENERAL_HYBRIS_ERR_MSG', message: 'Sorry' },
    ]),
  );
  const onFormInitFailure = vi.fn();
  open({ formId: 'noForm', onFormInitFailure });
  await vi.waitFor(() => expect(onFormInitFailure).toHaveBeenCalledOnce());
  vi.spyOn(FormApi, 'getForm').mockResolvedValueOnce({ steps: [] });
  expect(open({ formId: 'loginForm_m', onFormInitFailure }).getFields()).toEqual([]);
  await vi.waitFor(() => expect(onFormInitFailure).toHaveBeenLastCalledWith({ steps: [] }));
  expect(alert.mock.calls).toMatchObject([[{ content: 'No such form' }], [{ content: 'Sorry' }]]);
});

it('shows another step, or the form that the screen has changed', () => {
  const form = open({ formData: formOf({ name: 'a' }) });
  form.set('a', '1');
  form.take({ nowStep: 1 });
  expect(form.getFields()).toEqual([{ name: 'later' }]);
  form.take({ nowStep: 0 });
  expect(form.find('a')?.inputValue).toBe('1');
  form.take({ formData: formOf({ name: 'b' }) });
  expect(form.find('b')).toBeUndefined();
  form.take({ formData: formOf({ name: 'b' }), renderTimestamp: 1 });
  expect(form.find('b')).toBeDefined();
});

it('changes several fields at once, by their exact names where there are such', () => {
  const form = open({ formData: formOf({ name: 'mobile' }, { name: 'mobileNumber' }, { name: 'Promotions' }, {}) });
  form.changeMany(['mobileNumber', 'receivePromotions'], ['1', 'true']);
  expect(form.getFields().map(({ inputValue }) => inputValue)).toEqual([undefined, '1', 'true', undefined]);
  expect(form.given.onChange).toHaveBeenCalledExactlyOnceWith(expect.anything(), [
    form.find('mobileNumber'),
    form.find('Promotions'),
  ]);
});

it('marks what the shopper has changed, and not what a box tells of itself', () => {
  const form = open({ formData: formOf({ name: 'box', defaultValue: 'true' }) });
  const isMarked = (value: string) => {
    form.set('box', value);
    return form.find('box')?.isEdited;
  };
  expect(['true', 'false', 'true'].map(isMarked)).toEqual([false, true, true]);
  const empty = open({ formData: formOf({ name: 'box' }) });
  empty.set('box', 'false');
  expect(empty.find('box')?.isEdited).toBe(false);
});

it('sends the e-mail address that was typed', () => {
  const form = open({ formData: formOf({ name: 'inputEmail' }, { name: 'email', inputValue: 'old' }) });
  form.set('inputEmail', 'a');
  form.set('inputEmail', '');
  expect(form.find('email')).toMatchObject({ inputValue: '', isEdited: true });
});

it('expects an e-mail address of a login only when it is no number', () => {
  const form = open({ formData: formOf({ name: 'uid', specialType: 'MOBILE_EMAIL_LOGIN' }) });
  const after = (value: string) => {
    form.set('uid', value);
    const { isMobile, constraints = [] } = form.find('uid') ?? {};
    return [isMobile, constraints.length, form.check(value, form.find('uid') ?? {})];
  };
  const wrong = 'Please enter a valid e-mail address';
  expect(['5', 'a', 'ab', 'a@b.hk', '51234567'].map(after)).toEqual([
    [true, 0, null],
    [false, 1, wrong],
    [false, 1, wrong],
    [false, 1, null],
    [true, 0, null],
  ]);
});

it('finds what is known among options that come late', async () => {
  const code: FormField = {
    name: 'mobileCountryCode',
    type: 'MOBILE_COUNTRY_CODE',
    fieldOptionType: 'MOBILE_COUNTRY_CODE',
    dtoFieldsForDataRead: ['mobileNumberCountryCode'],
  };
  const form = open({ formData: formOf(code), defaultValues: { mobileNumberCountryCode: '+853' } });
  await vi.waitFor(() => expect(form.find('mobileCountryCode')?.inputValue).toBe('853'));
});
