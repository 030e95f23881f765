/** A field's value, or an empty string if it has none. */
export const isFieldVildWithLang = <T extends object, K extends keyof T>(record: T | null | undefined, key: K) =>
  record?.[key] || '';

export const removePoint = (text: string) => text.replace(/\.$/, '');

/** Formats digits as "1,234,567", because not every phone can do this itself. */
export const groupDigits = (digits: string) => digits.replace(/\B(?=(\d{3})+(?!\d))/g, ',');

/** Decodes a URL-encoded text. One that cannot be decoded, such as "100%", was not encoded. */
export function safeDecode(text: string) {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/**
 * Normalizes a phone number, an e-mail address or a code. Chinese keyboards type full-width digits, and Arabic ones have
 * their own. Others add a space after an address, and a copied number can have long hyphens, and invisible characters
 * around it.
 */
export const normalizeContact = (text: string) =>
  text
    .normalize('NFKC')
    .replaceAll(/[\s\u200B-\u200F\u202A-\u202E\u2060-\u2069]/g, '')
    .replaceAll(/[\u2010-\u2015\u2212]/g, '-')
    // The Chinese full stop
    .replaceAll('。', '.')
    // Arabic, then Persian and Urdu
    .replaceAll(/[\u0660-\u0669\u06F0-\u06F9]/g, (digit) => String(digit.charCodeAt(0) % 16));

const WEB_ADDRESS = /(https?:\/\/(www\.|(?!www))|www\.)[a-z0-9]([a-z0-9-]*[a-z0-9])?\.\S{2,}/i;
/** Whether there is a URL anywhere in the text. */
export const isValidHttpUrl = (text: string | null | undefined) => WEB_ADDRESS.test(text ?? '');

export const getDeepLinkScheme = () => 'LMT';

const MAX_TAB_LENGTH = 35;
/** Shortens the label of a tab, so that its neighbours stay visible. */
export const shortTabLabel = (label: string) =>
  label.length > MAX_TAB_LENGTH ? `${label.slice(0, MAX_TAB_LENGTH - 3)}...` : label;
