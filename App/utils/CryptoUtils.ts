import { cbc } from '@noble/ciphers/aes.js';
import { md5 as md5Bytes } from '@noble/hashes/legacy.js';
import { sha256 as sha256Bytes } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { base64, base64urlnopad } from '@scure/base';
import { randomBytes } from '@/platform/random';
import settings from '../../settings.json';

const key = base64.decode(settings.cipherKey);
const decodeText = (bytes: Uint8Array) => new TextDecoder().decode(bytes);

export interface Encrypted {
  encrypted: string;
  iv: string;
}

function decrypt<T>(encrypted: string, iv: string): T;
function decrypt(encrypted: string, iv: string, parse: false): string;
function decrypt(encrypted: string, iv: string, parse = true): unknown {
  const text = decodeText(cbc(key, base64.decode(iv)).decrypt(base64.decode(encrypted)));
  return parse ? JSON.parse(text) : text;
}

/** The encryption that the app shares with its back end: AES-CBC with a new initialisation vector for each text. */
export const CryptoUtils = {
  encrypt(text: string): Encrypted {
    const iv = randomBytes(16);
    return { encrypted: base64.encode(cbc(key, iv).encrypt(utf8ToBytes(text))), iv: base64.encode(iv) };
  },
  decrypt,
  convertToJSON: (value: unknown) => JSON.stringify(value),
};

/** The decrypted token, or undefined if it is missing or was encrypted with another key. */
export function decryptToken(encrypted: string | undefined, iv: string | undefined): string | undefined {
  if (!encrypted || !iv) return undefined;
  try {
    return decrypt<string>(encrypted, iv) || undefined;
  } catch {
    return undefined;
  }
}

export const md5 = (text: string) => bytesToHex(md5Bytes(utf8ToBytes(text)));
export const sha256 = (text: string) => sha256Bytes(utf8ToBytes(text));

export function uuid() {
  const bytes = randomBytes(16);
  bytes[6] = ((bytes[6] ?? 0) & 15) | 64;
  bytes[8] = ((bytes[8] ?? 0) & 63) | 128;
  return bytesToHex(bytes).replace(/^(.{8})(.{4})(.{4})(.{4})(.{12})$/, '$1-$2-$3-$4-$5');
}

/** The payload of a JSON Web Token. Its signature is not verified. */
export const tokenPayload = (token: string): unknown =>
  JSON.parse(decodeText(base64urlnopad.decode((token.split('.')[1] ?? '').replace(/=+$/, ''))));
