import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex } from '@noble/hashes/utils.js';
import { base64 } from '@scure/base';

/** A 2048-bit RSA public key in DER format: the modulus between a fixed prefix and suffix. */
const KEY = /^30820122300d06092a864886f70d01010105000382010f003082010a0282010100([\da-f]{512})0203010001$/;
/** What a signature contains before the hash: padding, and the identifier of SHA-256. */
const BEFORE_HASH = `0001${'ff'.repeat(202)}003031300d060960864801650304020105000420`;

const base64ToHex = (text: string) => bytesToHex(base64.decode(text));
const toBigInt = (hex: string) => BigInt(`0x${hex}`);

/** `value` to the power of 65537, the exponent of nearly all keys. */
function raiseToExponent(value: bigint, modulus: bigint) {
  let power = value;
  for (let step = 0; step < 16; step += 1) power = (power * power) % modulus;
  return (power * value) % modulus;
}

/** Checks an RSA signature made by `openssl dgst -sha256 -sign`. The public key is the body of its PEM file. */
export function isSignatureValid(bytes: Uint8Array, signature: string, publicKey: string) {
  try {
    const modulus = toBigInt(KEY.exec(base64ToHex(publicKey))?.[1] ?? '');
    const signed = toBigInt(base64ToHex(signature));
    return signed < modulus && raiseToExponent(signed, modulus) === toBigInt(BEFORE_HASH + bytesToHex(sha256(bytes)));
  } catch {
    return false;
  }
}
