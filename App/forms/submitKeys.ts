import { FormViewConstants } from '@/services/forms/FormViewConstants';
import { isEmpty } from './values';

export type Body = Record<string, unknown>;

const {
  FORM_VIEW_CONSTRAINTS_TYPE_COMMUNICATION,
  FORM_VIEW_DTOFIELDS_INVITATIONCODES: INVITATION,
  FORM_VIEW_NAME_DATE_OF_BIRTH,
} = FormViewConstants;

const isRecord = (value: unknown): value is Body =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const createMerge = (hasPlaces: boolean) =>
  function merge(target: Body, source: Body): Body {
    const merged = { ...target };
    for (const [key, value] of Object.entries(source)) {
      const existing = merged[key];
      if (isRecord(existing) && isRecord(value)) merged[key] = merge(existing, value);
      else if (hasPlaces && Array.isArray(existing) && Array.isArray(value))
        merged[key] = Object.values(merge(Object.fromEntries(existing.entries()), Object.fromEntries(value.entries())));
      else merged[key] = value;
    }
    return merged;
  };

/** Merges two bodies, at any depth: where both have a value, `source` wins. */
export const merge = createMerge(false);
/** Like `merge`, but lists are merged item by item. */
export const mergeByIndex = createMerge(true);

/** {a: {b: value}} for "a.b". */
export const objectFromPath = (path: string, value: unknown) =>
  path.split('.').reduceRight<unknown>((inner, part) => ({ [part]: inner }), value) as Body;

/** The token and the typed text of a captcha, which the field holds as one string. */
export function parseCaptcha(value: unknown) {
  const [token, passphrase, ...more] = typeof value === 'string' ? value.split('|') : [];
  return passphrase === undefined || more.length ? undefined : { token, passphrase };
}

function leafOf(name: string, value: unknown): Body {
  if (name.startsWith(FORM_VIEW_CONSTRAINTS_TYPE_COMMUNICATION) && name.includes(',')) {
    const [list = '', members, ...more] = name.split('#');
    return members === undefined || more.length ? {} : { [list]: members.split(',') };
  }
  if (name.startsWith(INVITATION)) return {};
  return { [name]: name === FORM_VIEW_NAME_DATE_OF_BIRTH && value === '' ? null : value };
}

/**
 * What a field's value adds to the body under one of its keys: "address.line1" is a path, and
 * "invitationCodes#0,FRIEND,code" a list with the code and its type.
 */
export function addParamsHelper(key: string, value: unknown, hasEmptyCodes: boolean): Body {
  const path = key.split('.');
  const leaf = path.pop() ?? '';
  if (path.length) return objectFromPath(path.join('.'), leafOf(leaf, value));
  if (key.startsWith(INVITATION)) {
    const [name = '', tags = ''] = key.split('#');
    const [, type, code, ...more] = tags.split(',');
    if (code === undefined || more.length) return {};
    return { [name]: isEmpty(value) && !hasEmptyCodes ? [] : [{ type, code: value }] };
  }
  if (key.startsWith('captcha')) {
    const captcha = parseCaptcha(value);
    return captcha ? { [key]: captcha } : {};
  }
  return { [key]: value };
}
