import { expect, it } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import '@/store';
import {
  cardsFor,
  paymentConfigFor,
  isResultPage,
  paymentFlowOf,
  type Card,
  type CardPaymentFlow,
} from './paymentFlows';
import { pageCalls } from './webApp';

const visa: Card = { id: '7', cardNumber: '411111******1111', cardType: { code: 'visa' } };
const master: Card = { id: '8', maskedCardNumber: '520000******4242', cardType: 'MASTER' };
const american: Card = { id: '9', cardType: { code: 'amex' } };

it.each([
  ['CreditCardFullMPGS', undefined, `'CYBERSOURCE', 'token', '', 'a@b.example', true`],
  ['CreditCardFullMPGS', visa, `'CYBERSOURCE', 'token', '7', 'a@b.example', false, '411111******1111', 'visa'`],
  ['CreditCardFulleNETS2ScanNGo', undefined, `'ENETS', 'token', null, 'a@b.example', true`],
  ['CreditCardFulleNETS2ScanNGo', master, `'ENETS', 'token', null, 'a@b.example', false, '520000******4242', 'MASTER'`],
  ['MASTERCARD', undefined, `'MASTERCARD', 'token', null, 'a@b.example', true`],
])('requests the payment configuration for %s with %o', (key, card, values) => {
  const way = paymentFlowOf(key);
  expect(cardsFor(way, [visa, master, american])).toEqual(expect.arrayContaining(card ? [card] : []));
  const question = way && paymentConfigFor(way, { method: { key }, card, isSaveCard: true }, 'token', 'a@b.example');
  expect(pageCalls.getPaymentConfig(...(question ?? []))).toBe(`getPaymentConfig(${values});`);
});

it.each<readonly [CardPaymentFlow, string, boolean]>([
  ['VISA_MASTER', 'Payment/CyberSourceNotify?id=1', true],
  ['ENETS', 'Payment/CyberSourceNotify?id=1', false],
  ['ENETS', 'Payment/CreditCardNotify', true],
  ['ENETS', 'v2/Payment/CreditCardNotify', true],
  ['MPGS', 'Payment/MasterCardConfirmNotify', true],
  ['MPGS', 'Payment/MasterCardCancelNotify', false],
])('detects the result page of %s at %s: %s', (way, path, isEnd) => {
  expect(isResultPage(way, EnvConfig.SNG_BASE_URL + path)).toBe(isEnd);
  expect(isResultPage(way, `https://stranger.example/?${EnvConfig.SNG_BASE_URL}${path}`)).toBe(false);
});
