import type { ApiError } from '@/services/http/options';

/** Encodes a value from a link or a text field as one path segment. Throws for empty values, "." and "..". */
export function encodePathSegment(value: string | number = '') {
  const text = String(value);
  if (/^\.{0,2}$/.test(text)) throw { message: '', code: 404 } satisfies ApiError;
  return encodeURIComponent(text);
}

export const buildPath = (base: string, ...parts: readonly (string | number | undefined)[]) =>
  [base, ...parts.map(encodePathSegment)].join('/');
