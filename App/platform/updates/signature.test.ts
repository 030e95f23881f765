import { constants, createSign, generateKeyPairSync, type KeyObject } from 'node:crypto';
import { expect, it } from 'vitest';
import { isSignatureValid } from './signature';

const newKey = (modulusLength = 2048) => generateKeyPairSync('rsa', { modulusLength });
const ownKey = newKey();
const spki = (key: KeyObject) => key.export({ type: 'spki', format: 'der' }).toString('base64');
const bundle = new TextEncoder().encode('start()');
const sign = (key: KeyObject, padding = constants.RSA_PKCS1_PADDING) =>
  createSign('sha256').update(bundle).sign({ key, padding }).toString('base64');

it.each([
  ['the shop', sign(ownKey.privateKey), bundle, true],
  ['the shop, but for another bundle', sign(ownKey.privateKey), new TextEncoder().encode('steal()'), false],
  ['somebody else', sign(newKey().privateKey), bundle, false],
  ['the shop, with another padding', sign(ownKey.privateKey, constants.RSA_PKCS1_PSS_PADDING), bundle, false],
  ['somebody with a short key', sign(newKey(1024).privateKey), bundle, false],
  ['nobody', '', bundle, false],
  ['somebody whose signature is unreadable', '?', bundle, false],
])('checks a bundle signed by %s', (_, signature, bytes, expected) => {
  expect(isSignatureValid(bytes, signature, spki(ownKey.publicKey))).toBe(expected);
});

it('rejects every update if there is no key', () => {
  expect(isSignatureValid(bundle, sign(ownKey.privateKey), '')).toBe(false);
});
