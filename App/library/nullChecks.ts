export const isNull = (value: unknown): value is null | undefined => value === null || value === undefined;

export const isNullString = (value: unknown): value is null | undefined | '' => isNull(value) || value === '';

/** Also true for an empty text; a value that has no length counts as set. */
export const isNullArray = (value: unknown): value is null | undefined | '' | readonly [] =>
  isNull(value) || (value as { length?: unknown }).length === 0;

export const isNullBool = (value: unknown): value is null | undefined | false => isNull(value) || value === false;
