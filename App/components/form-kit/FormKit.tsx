import { cloneElement, useState, type ComponentType, type ReactElement } from 'react';

export interface FormError {
  /** The field that it is about. */
  name: string;
  message: string;
}
export interface FieldOption {
  rules?: readonly { required?: boolean; message: string }[];
  defaultValue?: string;
}
/** What an input gets from the form that it is bound to. */
export interface Bound {
  name?: string;
  defaultValue?: string;
  onChange?: (value: string) => void;
}
type Values = Readonly<Record<string, string>>;
type Named = Pick<FormError, 'name'>;

function createForm(draw: (change: (errors: readonly FormError[]) => readonly FormError[]) => void) {
  const values: Record<string, string> = {};
  const fields = new Map<string, FieldOption>();

  const setError = (removed: readonly Named[] = [], added: readonly FormError[] = []) =>
    draw((errors) => [...errors.filter(({ name }) => !removed.some((one) => one.name === name)), ...added]);

  /** Binds an input: its value counts under this name, and its rules when the form is checked. */
  const getFieldDecorator = (name: string, option: FieldOption = {}) => {
    fields.set(name, option);
    if (!(name in values) && option.defaultValue) values[name] = option.defaultValue;
    return (input: ReactElement<Bound>) =>
      cloneElement(input, {
        name,
        defaultValue: option.defaultValue,
        onChange: (value) => void (values[name] = value),
      });
  };

  /** Shows what is wrong, and tells whether anything is. */
  const validate = (callback?: (isValid: boolean, values: Values) => void) => {
    const names = [...fields.keys()].map((name) => ({ name }));
    const failed = [...fields].flatMap(([name, { rules = [] }]) =>
      rules.filter(({ required }) => required && !values[name]).map(({ message }) => ({ name, message })),
    );
    setError(names, failed);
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
