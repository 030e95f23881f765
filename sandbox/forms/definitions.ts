import type { FieldConstraint, FormDefinition } from '../../App/services/forms/records';
import type { Member } from '../account/members';
import constraints from './constraints.json';
import fields from './fields.json';
import forms from './forms.json';

/**
 * The format of `forms.json`. A field is a name in `fields.json`, or an object that can inherit from such a field with
 * `like`. A form can inherit from another form in the same way. Constraints are names in `constraints.json`.
 */
type Entry = Record<string, unknown> & { like?: string; name?: string; label?: object; dtoFields?: readonly string[] };
interface Written {
  like?: string;
  steps?: readonly (readonly (string | Entry)[])[];
  requestMethod?: string;
  /** What is saved once the whole form has been sent. */
  saves?: Saved;
  /** Prefilled with the sign-up details, for a member without an address. */
  knowsNewcomers?: boolean;
  /** Saves after each step, because the app never submits the whole form. */
  savesEachStep?: boolean;
  /**
   * What the first step checks in addition to the fields' own rules: name and password, the name of an existing member,
   * or an unused name.
   */
  checks?: 'login' | 'member' | 'newcomer';
}
export type Saved = 'member' | 'profile' | 'recipient' | 'billing' | 'password' | 'question';

const findByName = <T>(table: object, name: string) => (table as Record<string, T | undefined>)[name];

/** The labels of required fields end with an asterisk. */
const markRequired = (label: object = {}) =>
  Object.fromEntries(Object.entries(label).map(([language, text]) => [language, `${text as string}*`]));

function fieldOf(entry: string | Entry, savedValues: Readonly<Record<string, unknown>>) {
  const { like, ...own } = typeof entry === 'string' ? { like: entry } : entry;
  const field: Entry = { name: like, ...(like && findByName<Entry>(fields, like)), ...own };
  const names = (field.constraints ?? []) as readonly string[];
  // The app accepts an answer of only spaces, but no van can find a flat called " ".
  const isText = String(field.type).startsWith('TEXT');
  const rules = names
    .flatMap((name) => (isText && name === 'required' ? [name, 'written'] : name))
    .map((name) => findByName<FieldConstraint>(constraints, name));
  const isRequired = rules.some((rule) => rule?.type === 'required');
  return {
    ...field,
    label: isRequired ? markRequired(field.label) : field.label,
    defaultValue: savedValues[String(field.dtoFields?.[0])] ?? field.defaultValue,
    constraints: rules,
  };
}

export function resolveForm(formId: string): Written | undefined {
  const form = findByName<Written>(forms, formId);
  return form?.like ? { ...resolveForm(form.like), ...form } : form;
}

/** The form's definition as the server sends it, but with texts in both languages. */
export function definitionOf(formId: string, { addresses, profile }: Partial<Member> = {}) {
  const form = resolveForm(formId);
  if (!form) return undefined;
  const savedProfile = (form.knowsNewcomers && !addresses?.length && profile) || {};
  return {
    id: formId,
    submit: `forms/${formId}/submit`,
    requestMethod: form.requestMethod ?? 'POST',
    steps: form.steps?.map((step, i) => {
      const id = `zuvar_${formId}_Step_${i + 1}`;
      const fields = step.map((entry) => fieldOf(entry, savedProfile));
      return { id, submit: `forms/${formId}/steps/${id}/validateAndPrepareNextStep`, fields };
    }),
  } satisfies Record<keyof FormDefinition, unknown>;
}
