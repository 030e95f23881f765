/** Replaces a hidden value. */
export const HIDDEN = '*';

const SECRET = new RegExp(
  [
    'passw|passphrase|passcode|pwd|secret|token|credential|authori[sz]|cookie|csrf|jwt|signature',
    '(api|app|provision|sso) ?key',
    '(auth|session|jsession) ?id|auth info|code verifier|encrypted',
    String.raw`\b(otp|pin|cvv2?|cvc|cvn|security code|payment info)\b`,
    String.raw`\bcard.* (no|num|number|code|holder|name|expiry)\b|\b(pan|expiry (month|year))\b`,
    // Photos and receipts.
    'base64|receipt params|file content',
    // Enough to spend the voucher.
    'voucher (code|id)|qr ?code',
    // The two fields of a changed password.
    '^(old|new)$',
    // Names, addresses and contact details. The member's number stays, so that reports can be told apart.
    String.raw`\b(mobile|phone|telephone|tel|fax)( (no|num|number|phone))?$|e ?mail|birth`,
    String.raw`\b(first|last|full|given|family|middle|user|customer|recipient|contact|book|sur) ?name\b|\balias$`,
    String.raw`\baddress(es)?\b(?! (id|code)$)|\bline ?\d$|street|building|estate\b|\b(floor|flat|block|unit number)$`,
    '^(user|customer|recipient|profile( info)?)$',
    // What a member writes when deleting their account, or to the driver.
    '^free text|remark|instructions',
  ].join('|'),
);

const splitWords = (name: string) =>
  name
    .replace(/([a-z\d])([A-Z])/g, '$1 $2')
    .replace(/[^A-Za-z\d]+/g, ' ')
    .toLowerCase();
const knownResults = new Map<string, boolean>();

/** Whether a field with this name contains data that only the customer and the server may know. */
function isSecret(name: string): boolean {
  const known = knownResults.get(name);
  if (known !== undefined) return known;
  // Some records have product codes as keys, which would make the cache grow.
  if (knownResults.size > 2000) knownResults.clear();
  const verdict = SECRET.test(splitWords(name));
  knownResults.set(name, verdict);
  return verdict;
}

/**
 * Hides the secrets in a text: tokens, and the values of query parameters and forms, because a link may contain a
 * login. The host, path and parameter names of a URL stay readable.
 */
export function redactText(text: string): string {
  if (!/[=?#@{[]|bearer|eyJ|\/vouchers\//i.test(text)) return text;
  if (/^\s*[{[]/.test(text)) {
    try {
      return JSON.stringify(redact(JSON.parse(text)));
    } catch {
      // The text is not JSON after all.
    }
  }
  return text
    .replace(/(:\/\/)[^\s/?#@]+@/g, '$1')
    .replace(/[\w.+-]+@[\w-]+\.[\w.-]*\w/g, HIDDEN)
    .replace(/(^|[?&#])([^\s=?&#"'<>]*)=[^\s&#"'<>]*/g, `$1$2=${HIDDEN}`)
    .replace(/(:\/\/[^\s?#"'<>]*[?#])[^\s=&"'<>]+(?=$|[\s&"'<>])/g, `$1${HIDDEN}`)
    .replace(/(\/vouchers\/)[^\s/?#"'<>]+/g, `$1${HIDDEN}`)
    .replace(/\bbearer [\w.~+/=-]+|\beyJ[\w-]+\.[\w.-]+/gi, HIDDEN);
}

function redactRecord(record: Readonly<Record<string, unknown>>, ancestors: readonly object[], depth: number) {
  // Form fields carry their name as a value: {name: "otpVerify", inputValue: "123456"}.
  const label = record.name ?? record.key;
  const isSecretField = typeof label === 'string' && isSecret(label);
  const isSensitive = (name: string) =>
    isSecret(name) ||
    (isSecretField && /value$/i.test(name)) ||
    // Products and stores also have names, which stay readable.
    (name === 'name' && ('lastName' in record || 'mobileNumber' in record)) ||
    // Together with its verifier, a code is a login.
    (name === 'code' && 'code_verifier' in record) ||
    // An e-voucher has its code under two names, and requests for a cart only contain the second one.
    (name === 'code' && ('voucherCode' in record || 'voucherSourceType' in record)) ||
    // The recommendation service uses this name for the member's token.
    (name === 'memberId' && 'eventId' in record);
  return Object.fromEntries(
    Object.entries(record).flatMap(([name, value]) => {
      if (typeof value === 'function') return [];
      const isEmpty = value === undefined || value === null || value === '';
      return [[name, isSensitive(name) && !isEmpty ? HIDDEN : redactValue(value, ancestors, depth)]];
    }),
  );
}

function redactValue(value: unknown, ancestors: readonly object[], depth: number): unknown {
  if (typeof value === 'string') return redactText(value);
  if (typeof value !== 'object' || value === null || value instanceof Date) return value;
  if (value instanceof URLSearchParams || value instanceof URL) return redactText(String(value));
  if (ancestors.length === depth || ancestors.includes(value)) return '(more)';
  const inside = [...ancestors, value];
  if (Array.isArray(value)) return value.map((entry) => redactValue(entry, inside, depth));
  const own = redactRecord(value as Readonly<Record<string, unknown>>, inside, depth);
  return value instanceof Error ? { name: value.name, message: redactText(value.message), ...own } : own;
}

/**
 * Returns a copy without passwords, tokens, one-time codes, card data and personal links, and without personal names,
 * phone numbers and addresses, at any depth. All analytics and error reports pass through this before they leave the
 * device. Anything nested deeper than `depth` is left out.
 */
export const redact = <T>(value: T, depth = Infinity): T => redactValue(value, [], depth) as T;
