import { stripBpPrefix, findProduct } from './catalogue';

/** A prefix of Hong Kong that no real maker has. */
const PREFIX = '48900';

/** Every second digit counts three times. The check digit completes the sum to a multiple of ten. */
function checkDigit(digits: string) {
  let sum = 0;
  for (const [at, digit] of Array.from(digits).entries()) sum += Number(digit) * (at % 2 ? 3 : 1);
  return (10 - (sum % 10)) % 10;
}

/** The number below a product's barcode. */
export function barcodeOf(code: string) {
  const digits = PREFIX + stripBpPrefix(code).padStart(7, '0');
  return `${digits}${checkDigit(digits)}`;
}

export function findByBarcode(barcode: string) {
  const code = /^48900(\d{7})\d$/.exec(barcode)?.[1];
  return code && barcodeOf(code) === barcode ? findProduct(String(Number(code))) : undefined;
}

const ODD = [
  '0001101',
  '0011001',
  '0010011',
  '0111101',
  '0100011',
  '0110001',
  '0101111',
  '0111011',
  '0110111',
  '0001011',
];
/** The encodings of the left half's digits, which depend on the first digit. */
const PARITIES = ['OOOOOO', 'OOEOEE', 'OOEEOE', 'OOEEEO', 'OEOOEE', 'OEEOOE', 'OEEEOO', 'OEOEOE', 'OEOEEO', 'OEEOEO'];

const inverted = (bars: string) => Array.from(bars, (bar) => (bar === '1' ? '0' : '1')).join('');
const reversed = (bars: string) => Array.from(bars).toReversed().join('');

/** The bars of a barcode, as ones, and the gaps between them, as zeros. */
export function barsOf(barcode: string) {
  const [first = 0, ...digits] = Array.from(barcode, Number);
  const halves = digits.map((digit, index) => {
    const odd = ODD[digit] ?? '';
    if (index >= 6) return inverted(odd);
    return PARITIES[first]?.[index] === 'E' ? reversed(inverted(odd)) : odd;
  });
  return `101${halves.slice(0, 6).join('')}01010${halves.slice(6).join('')}101`;
}
