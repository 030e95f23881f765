import { cloneElement, useState, type ComponentType, type ReactElement } from 'react';

export interface FormError {
  /** The field that it is about. */
  name: string;
  message: string;
  /** The field whose label is marked, if that is another one. */
  dependName?: string;
}
type Found = Omit<FormError, 'name'>;
/** The result of a `validator`: a text, an error, or a list of broken rules that the field itself shows. */
type Verdict = string | false | null | undefined | Found | readonly object[];
interface Rule {
  required?: boolean;
  /** Replaces `required`, so the pattern of an optional field has to match an empty text. */
  pattern?: RegExp;
  validator?: (value: unknown, values: object) => Verdict;
  message?: string;
  /** Validates on this event, not only with the whole form. If several rules share an event, the last one applies. */
  trigger?: Event;
}
type Event = 'onChange' | 'onBlur';
/** The value is a string for text inputs. Selections and contacts have types of their own. */
export interface FieldOption<Value = string> {
  rules?: readonly Rule[];
  defaultValue?: string | number | object;
  /** The kind of input, which decides how the default value is passed to it. */
  type?: keyof typeof handleDefaultValue;
  onChange?: (value: Value) => void;
  onBlur?: (value: Value) => void;
}
/** The props that a form passes to an input bound to it. */
export interface BoundInputProps<Value = string> {
  name?: string;
  defaultValue?: string;
  onChange?: (value: Value) => void;
  /** An unmounted field is neither validated nor sent. */
  onComponentWillUnmount?: (name: string) => void;
}
type Fields = Readonly<Record<string, unknown>>;
type Named = Pick<FormError, 'name'>;

/** Converts a default value into the form's value and the props of the input. */
const handleDefaultValue = {
  default: (value: unknown) => ({ value, props: { defaultValue: value } }),
  multiInput: (value: unknown) => {
    const { inputDefaultValue, prefixDefaultValue } = value as Record<string, unknown>;
    return { value: { inputValue: inputDefaultValue, phonePrefixValue: prefixDefaultValue }, props: value as object };
  },
  selectInput: (value: unknown) => ({ value, props: { value } }),
  selectInputIndex: (value: unknown) => ({ value, props: { value } }),
};

/** The message of a rule that a value breaks. It can be empty where the field marks errors in its own way. */
function errorOf(
  { required, pattern, validator, message = '' }: Rule,
  value: unknown,
  values: object,
): Found | undefined {
  const customMessage = validator?.(value, values);
  if (customMessage && typeof customMessage === 'object' && 'message' in customMessage) return customMessage;
  if (typeof customMessage === 'string' && customMessage) return { message: customMessage };
  if (Array.isArray(customMessage) && customMessage.length) return { message };
  const text = typeof value === 'string' ? value : '';
  const isBroken = pattern ? !pattern.test(text) : required && !value;
  return isBroken ? { message } : undefined;
}

function createForm(updateErrors: (change: (errors: readonly FormError[]) => readonly FormError[]) => void) {
  const values: Record<string, unknown> = {};
  const fields = new Map<string, FieldOption<never>>();

  const setError = (removed: readonly Named[] = [], added: readonly FormError[] = []) =>
    updateErrors((errors) => [...errors.filter(({ name }) => !removed.some((one) => one.name === name)), ...added]);

  const onComponentWillUnmount = (name: string) => {
    fields.delete(name);
    delete values[name];
    setError([{ name }]);
  };
  const errorsOf = (name: string, rules: readonly Rule[] = []): FormError[] =>
    rules.flatMap((rule) => {
      const error = errorOf(rule, values[name], values);
      return error ? [{ name, ...error }] : [];
    });

  /** Binds an input to the form, which keeps its value under this name and applies its rules. */
  const getFieldDecorator = <Value = string,>(name: string, option: FieldOption<Value> = {}) => {
    fields.set(name, option);
    const { rules = [], defaultValue, type = 'default' } = option;
    const seed = defaultValue ? handleDefaultValue[type](defaultValue) : undefined;
    if (!(name in values) && seed) values[name] = seed.value;

    const createHandler = (event: Event) => (value: Value) => {
      option[event]?.(value);
      const rule = rules.findLast(({ trigger }) => trigger === event);
      if (rule) setError([{ name }], errorsOf(name, [rule]));
    };
    const bound = {
      name,
      ...seed?.props,
      onChange(value: Value) {
        values[name] = value;
        createHandler('onChange')(value);
      },
      onBlur: () => createHandler('onBlur')(values[name] as Value),
      onComponentWillUnmount,
    };
    return (input: ReactElement<BoundInputProps<Value>>) => cloneElement(input, bound as BoundInputProps<Value>);
  };

  /** Shows the errors of the named fields, or of all, and reports whether there are none. */
  const validate = (callback?: (isValid: boolean, values: Fields) => void, names: readonly string[] = []) => {
    const checked = [...fields].filter(([name]) => !names.length || names.includes(name));
    const failed = checked.flatMap(([name, { rules }]) => errorsOf(name, rules));
    setError(
      checked.map(([name]) => ({ name })),
      failed,
    );
    callback?.(!failed.length, values);
  };

  return {
    getFieldDecorator,
    /** The values of the named fields, or of all. */
    getFieldValue: (names: string | readonly string[] = Object.keys(values)): Fields =>
      Object.fromEntries([names].flat().map((name) => [name, values[name]])),
    setError,
    /** Replaces the field's previous error. */
    addError: (error: FormError) => setError([error], [error]),
    deleteError: (field: Named) => setError([field]),
    validate,
  };
}
type Kit = ReturnType<typeof createForm>;
type Checked<Values> = (isValid: boolean, values: Readonly<Partial<Values>>) => void;
export interface Form<Values = Record<string, string>> extends Omit<Kit, 'getFieldValue' | 'validate'> {
  errorList: readonly FormError[];
  getFieldValue: (names?: string | readonly string[]) => Readonly<Partial<Values>>;
  validate: (callback?: Checked<Values>, names?: readonly string[]) => void;
}

/** Keeps the values and errors of hand-written forms, and validates them. */
export const FormKit = {
  create:
    <Values = Record<string, string>,>({ name }: { name: string }) =>
    <Own extends object>(Screen: ComponentType<Own & { form: Form<Values> }>) => {
      function WithForm(props: Own) {
        const [errorList, setErrorList] = useState<readonly FormError[]>([]);
        const [form] = useState(() => createForm(setErrorList));
        return <Screen {...props} form={{ ...form, errorList } as Form<Values>} />;
      }
      WithForm.displayName = name;
      return WithForm;
    },
};
