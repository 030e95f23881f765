/*
 * Makes the random and hashed values that tie a login's steps together, and reads the
 * temporary-customer mark from access tokens.
 */
import { base64urlnopad } from '@scure/base';
import { FeatureFlags } from '@/config/FeatureFlags';
import { randomBytes } from '@/platform/random';
import { sha256, tokenPayload } from '@/utils/CryptoUtils';

const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~';

export const generateCodeVerifier = (length = 64) =>
  [...randomBytes(length)].map((byte) => ALPHABET[byte % ALPHABET.length]).join('');

export const s256 = async (verifier: string) => base64urlnopad.encode(sha256(verifier));

/**
 * Without padding, the default 16 bytes give 22 characters.
 */
export const randomBase64Url = (bytes = 16) => base64urlnopad.encode(randomBytes(bytes));

/** Whether the token's member has yet to complete a step of the loyalty programme's sign-up. */
export function isK7TempCustomer(accessToken: string) {
  if (!FeatureFlags.enableK7Upgrade()) return false;
  try {
    // Only a literal true counts. An unreadable token throws here and is treated as an ordinary
    // member's.
    return (tokenPayload(accessToken) as { temp_customer?: unknown }).temp_customer === true;
  } catch {
    return false;
  }
}
