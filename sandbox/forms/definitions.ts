import type { FieldConstraint, FormDefinition } from '../../App/services/forms/records';
import type { Member } from '../account/members';
import constraints from './constraints.json';
import fields from './fields.json';
import forms from './forms.json';

/**
 * How a person writes a form. A field is the name of one in `fields.json`, or a record, which may take over the rest from
 * such a one with `like`; a form may take over another form in the same way. Constraints are names of `constraints.json`.
 */
type Entry = Record<string, unknown> & { like?: string; name?: string; label?: object; dtoFields?: readonly string[] };
interface Written {
  like?: string;
  steps?: readonly (readonly (string | Entry)[])[];
  requestMethod?: string;
  /** What happens to the form once all of it has been sent. */
  saves?: Saved;
  /** For a member without an address, it is prefilled with their sign-up details. */
  knowsNewcomers?: boolean;
  /** The app sends only the step. */
  savesEachStep?: boolean;
  /**
   * What has to be right in the first step, besides the fields' own rules: name and password, the name of a member, or
   * an unused name.
   */
  checks?: 'login' | 'member' | 'newcomer';
}
export type Saved = 'member' | 'profile' | 'recipient' | 'billing' | 'password' | 'question';

const named = <T>(table: object, name: string) => (table as Record<string, T | undefined>)[name];

/** The label of a field that has to be filled in ends with a star. */
const starred = (label: object = {}) =>
  Object.fromEntries(Object.entries(label).map(([language, text]) => [language, `${text as string}*`]));

function fieldOf(entry: string | Entry, known: Readonly<Record<string, unknown>>) {
  const { like, ...own } = typeof entry === 'string' ? { like: entry } : entry;
  const field: Entry = { name: like, ...(like && named<Entry>(fields, like)), ...own };
  const names = (field.constraints ?? []) as readonly string[];
  // The app accepts blanks as an answer, but no van can find a flat called "  ".
  const isText = String(field.type).startsWith('TEXT');
  const rules = names
    .flatMap((name) => (isText && name === 'required' ? [name, 'written'] : name))
    .map((name) => named<FieldConstraint>(constraints, name));
  const isRequired = rules.some((rule) => rule?.type === 'required');
  return {
    ...field,
    label: isRequired ? starred(field.label) : field.label,
    defaultValue: known[String(field.dtoFields?.[0])] ?? field.defaultValue,
    constraints: rules,
  };
}

export function writtenForm(formId: string): Written | undefined {
  const form = named<Written>(forms, formId);
  return form?.like ? { ...writtenForm(form.like), ...form } : form;
}

/** The form as the server tells it, with its texts still in both languages. */
export function definitionOf(formId: string, { addresses, profile }: Partial<Member> = {}) {
  const form = writtenForm(formId);
  if (!form) return undefined;
  const known = (form.knowsNewcomers && !addresses?.length && profile) || {};
  return {
    id: formId,
    submit: `forms/${formId}/submit`,
    requestMethod: form.requestMethod ?? 'POST',
    steps: form.steps?.map((step, i) => {
      const id = `zuvar_${formId}_Step_${i + 1}`;
      const fields = step.map((entry) => fieldOf(entry, known));
      return { id, submit: `forms/${formId}/steps/${id}/validateAndPrepareNextStep`, fields };
    }),
  } satisfies Record<keyof FormDefinition, unknown>;
}
