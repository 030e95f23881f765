import { cloneElement, useState, type ComponentType, type ReactElement } from 'react';

export interface FormError {
  /** The field that it is about. */
  name: string;
  message: string;
}
/** What a form's own check finds: a text, an error, or a list of broken rules that the field itself shows. */
type Verdict = string | false | null | undefined | { message: string } | readonly object[];
export interface Rule {
  required?: boolean;
  /** Decides alone, also about an empty field. */
  pattern?: RegExp;
  validator?: (value: string | undefined, values: Values) => Verdict;
  message?: string;
}
export interface FieldOption {
  rules?: readonly Rule[];
  defaultValue?: string;
}
/** What an input gets from the form that it is bound to. */
export interface Bound {
  name?: string;
  defaultValue?: string;
  onChange?: (value: string) => void;
  /** A field that goes away is neither checked nor sent. */
  onComponentWillUnmount?: (name: string) => void;
}
type Values = Readonly<Record<string, string>>;
type Named = Pick<FormError, 'name'>;

/** What a value lacks by a rule; the message may be empty where the field shows it in another way. */
function errorOf({ required, pattern, validator, message = '' }: Rule, value: string | undefined, values: Values) {
  const found = validator?.(value, values);
  if (found && typeof found === 'object' && 'message' in found) return found.message;
  if (typeof found === 'string' && found) return found;
  const isFine = pattern ? pattern.test(value ?? '') : !required || !!value;
  return isFine && !(Array.isArray(found) && found.length) ? undefined : message;
}

function createForm(draw: (change: (errors: readonly FormError[]) => readonly FormError[]) => void) {
  const values: Record<string, string> = {};
  const fields = new Map<string, FieldOption>();

  const setError = (removed: readonly Named[] = [], added: readonly FormError[] = []) =>
    draw((errors) => [...errors.filter(({ name }) => !removed.some((one) => one.name === name)), ...added]);

  const onComponentWillUnmount = (name: string) => {
    fields.delete(name);
    delete values[name];
    setError([{ name }]);
  };
  /** Binds an input: its value counts under this name, and its rules when the form is checked. */
  const getFieldDecorator = (name: string, option: FieldOption = {}) => {
    fields.set(name, option);
    if (!(name in values) && option.defaultValue) values[name] = option.defaultValue;
    return (input: ReactElement<Bound>) =>
      cloneElement(input, {
        name,
        defaultValue: option.defaultValue,
        onChange: (value) => void (values[name] = value),
        onComponentWillUnmount,
      });
  };

  /** Shows what is wrong with the named fields, or with all, and tells whether anything is. */
  const validate = (callback?: (isValid: boolean, values: Values) => void, names: readonly string[] = []) => {
    const checked = [...fields].filter(([name]) => !names.length || names.includes(name));
    const failed = checked.flatMap(([name, { rules = [] }]) =>
      rules.flatMap((rule) => {
        const message = errorOf(rule, values[name], values);
        return message === undefined ? [] : [{ name, message }];
      }),
    );
    setError(
      checked.map(([name]) => ({ name })),
      failed,
    );
    callback?.(!failed.length, values);
  };

  return {
    getFieldDecorator,
    getFieldValue: (name: string) => values[name],
    setError,
    /** Takes the place of what was wrong with the field. */
    addError: (error: FormError) => setError([error], [error]),
    deleteError: (field: Named) => setError([field]),
    validate,
  };
}
export type Form = ReturnType<typeof createForm> & { errorList: readonly FormError[] };

/** For forms that are written by hand: keeps what is typed, checks it and remembers what is wrong. */
export const FormKit = {
  create:
    ({ name }: { name: string }) =>
    <Own extends object>(Screen: ComponentType<Own & { form: Form }>) => {
      function WithForm(props: Own) {
        const [errorList, setErrorList] = useState<readonly FormError[]>([]);
        const [form] = useState(() => createForm(setErrorList));
        return <Screen {...props} form={{ ...form, errorList }} />;
      }
      WithForm.displayName = name;
      return WithForm;
    },
};
