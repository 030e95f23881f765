/** A field's value, or the empty text for one that says nothing. */
export const isFieldVildWithLang = <T extends object, K extends keyof T>(record: T | null | undefined, key: K) =>
  record?.[key] || '';

export const removePoint = (text: string) => text.replace(/\.$/, '');

/** Digits as amounts are written: "1,234,567". Not every phone does so by itself. */
export const groupDigits = (digits: string) => digits.replace(/\B(?=(\d{3})+(?!\d))/g, ',');

/** A text without its URL encoding. "100%" was typed so, and is no broken encoding. */
export function decoded(text: string) {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/**
 * A number or an e-mail address as it was meant. Chinese keyboards type wide digits, others add a blank behind an address,
 * and a number that is copied from an address book has invisible characters around it.
 */
export const normalizeContact = (text: string) =>
  text.normalize('NFKC').replaceAll(/[\s\u200B-\u200F\u202A-\u202E\u2060-\u2069]/g, '');

const WEB_ADDRESS = /(https?:\/\/(www\.|(?!www))|www\.)[a-z0-9]([a-z0-9-]*[a-z0-9])?\.\S{2,}/i;
/** Whether a web address stands anywhere in the text. */
export const isValidHttpUrl = (text: string | null | undefined) => WEB_ADDRESS.test(text ?? '');

export const getDeepLinkScheme = () => 'LMT';

const LONGEST_TAB = 35;
/** Cuts what an editor has written on a tab, so that its neighbours stay in sight. */
export const shortTabLabel = (label: string) =>
  label.length > LONGEST_TAB ? `${label.slice(0, LONGEST_TAB - 3)}...` : label;
