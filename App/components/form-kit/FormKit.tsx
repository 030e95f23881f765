import { cloneElement, useState, type ComponentType, type ReactElement } from 'react';

export interface FieldError {
  name: string;
  message: string;
}
export interface FieldOption {
  rules?: readonly { required?: boolean; message: string }[];
  defaultValue?: string;
}
/** What a bound input gets. */
export interface Bound {
  name?: string;
  defaultValue?: string;
  onChange?: (value: string) => void;
}
type Errors = FieldError | readonly FieldError[];
type Values = Partial<Record<string, string>>;

export interface Form {
  /** Binds an input, given as an element, to the field of that name. */
  getFieldDecorator: (
    name: string,
    option?: FieldOption,
  ) => <Props extends Bound>(input: ReactElement<Props>) => ReactElement;
  errorList: readonly FieldError[];
  getFieldValue: (names?: string | readonly string[]) => Values;
  /** Takes away the errors of some fields, and adds others. */
  setError: (removals?: readonly { name: string }[], additions?: readonly FieldError[]) => void;
  /** Puts each error in the place of its field's earlier ones. */
  addError: (errors: Errors) => void;
  deleteError: (errors: Errors) => void;
  /** Checks every field; the errors of this check replace the earlier ones. */
  validate: (callback?: (valid: boolean, values: Values) => void) => void;
}

const listOf = <Item,>(items: Item | readonly Item[]) => (Array.isArray(items) ? items : [items]) as readonly Item[];

function useForm(): Form {
  const [errorList, setErrorList] = useState<readonly FieldError[]>([]);
  // What is typed redraws nothing but its input.
  const [{ values, rules }] = useState(() => ({
    values: new Map<string, string>(),
    rules: new Map<string, NonNullable<FieldOption['rules']>>(),
  }));

  const setError: Form['setError'] = (removals = [], additions = []) =>
    setErrorList((errors) => [
      ...errors.filter(({ name }) => !removals.some((removal) => removal.name === name)),
      ...additions,
    ]);
  return {
    errorList,
    setError,
    addError: (errors) => setError(listOf(errors), listOf(errors)),
    deleteError: (errors) => setError(listOf(errors)),
    getFieldValue: (names = [...values.keys()]) =>
      Object.fromEntries(listOf(names).map((name) => [name, values.get(name)])),
    getFieldDecorator(name, option = {}) {
      rules.set(name, option.rules ?? []);
      if (!values.has(name) && option.defaultValue) values.set(name, option.defaultValue);
      const bound: Bound = {
        name,
        defaultValue: option.defaultValue,
        onChange: (value) => void values.set(name, value),
      };
      return (input) => cloneElement<Bound>(input, bound);
    },
    validate(callback) {
      const errors = [...rules].flatMap(([name, checks]) =>
        checks.filter(({ required }) => required && !values.get(name)).map(({ message }) => ({ name, message })),
      );
      setError(
        [...rules.keys()].map((name) => ({ name })),
        errors,
      );
      callback?.(errors.length === 0, Object.fromEntries(values));
    },
  };
}

/** For forms that a screen lays out by hand: keeps what is typed, checks it and holds the errors. */
export const FormKit = {
  create:
    ({ name }: { name: string }) =>
    <Own extends object>(Component: ComponentType<Own & { form: Form }>) => {
      const WithForm = (own: Own) => <Component form={useForm()} {...own} />;
      WithForm.displayName = name;
      return WithForm;
    },
};
