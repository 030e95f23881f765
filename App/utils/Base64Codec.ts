/*
 * Converts between Base64 and strings in which each character stands for one byte. Encoding goes
 * through a library, while decoding collects six bits per digit and emits a character whenever
 * eight are ready.
 */
import { base64 } from '@scure/base';

const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/';

/** Base64-encodes a string of single-byte characters. */
export function btoa(text = '') {
  const codes = Array.from({ length: text.length }, (_, index) => text.charCodeAt(index));
  // Uint8Array would silently keep only the low 8 bits of a larger code.
  if (codes.some((code) => code > 255))
    throw new Error("'btoa' failed: The string to be encoded contains characters outside of the Latin1 range.");
  return base64.encode(Uint8Array.from(codes));
}

/** Also accepts Base64 without padding, and skips invalid characters. */
export function atob(encoded = '') {
  const digits = encoded.replace(/=+$/, '');
  // The length still counts characters that the loop skips.
  if (digits.length % 4 === 1) throw new Error("'atob' failed: The string to be decoded is not correctly encoded.");
  let text = '';
  let buffer = 0;
  let bits = 0;
  for (const digit of digits) {
    const value = ALPHABET.indexOf(digit);
    if (value < 0) continue;
    // Sixteen bits are enough: at most 6 are waiting when 6 more arrive.
    buffer = ((buffer << 6) | value) & 0xffff;
    bits += 6;
    if (bits < 8) continue;
    bits -= 8;
    text += String.fromCharCode((buffer >> bits) & 255);
  }
  // Bits left over are dropped: 'YQ' gives 12 bits, of which 8 become 'a'.
  return text;
}
