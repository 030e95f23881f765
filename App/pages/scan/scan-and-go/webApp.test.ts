import { runInNewContext } from 'node:vm';
import { expect, it } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import {
  scanAndGoPageUrl,
  readPageAnswer,
  pageCalls,
  unlessPageChanged,
  isScanAndGoPage,
  readPageCommand,
  type PageAnswer,
} from './webApp';

const root = `${EnvConfig.SNG_BASE_URL}sng/`;

// A comma is dropped only before a group of exactly three digits: 1,234.50 becomes 1234.5, but
// 12,50 keeps its comma and fails the number pattern. A quantity without an argument counts as 0.
it.each([
  ['sag://scan', { type: 'scan' }],
  ['sag://backToIndex', { type: 'backToIndex' }],
  ['sag://updateQty?12', { type: 'updateQty', count: 12 }],
  ['sag://updateQty', { type: 'updateQty', count: 0 }],
  ['sag://updateQty?<b>', undefined],
  ['sag://payment?amount=12.5', { type: 'payment', amount: 12.5 }],
  ['sag://payment?amount=1,234.50', { type: 'payment', amount: 1234.5 }],
  ['sag://payment?amount=12,50', undefined],
  ['sag://payment?amount=-3', undefined],
  ['sag://payment?amount=1e9', undefined],
  // An argument can contain any of the command words.
  ['sag://error?message=Please+scan+again%21', { type: 'error', message: 'Please scan again!' }],
  [
    'sag://newView?url=https%3A%2F%2Fshop.example%2Ffeedback',
    { type: 'newView', url: 'https://shop.example/feedback' },
  ],
  ['sag://newView?url=intent%3A%2F%2Fpay', undefined],
  ['sag://format', undefined],
])('reads %s as %o', (address, wish) => expect(readPageCommand(address)).toEqual(wish));

const sent = (text: string) => Buffer.from(text).toString('base64');
// Text starting with a brace is parsed as it stands, so a%20b stays encoded; other text is
// percent-decoded first. The pair whose value is the number 1 is filtered out.
it.each<readonly [string, PageAnswer]>([
  [sent(encodeURIComponent('{"responseCode":"00","message":"牛 100%"}')), { isSuccess: true, message: '牛 100%' }],
  [
    sent('{"params":[{"key":"url","value":"a%20b"},{"key":"x","value":1}]}'),
    { isSuccess: true, message: '', params: [{ key: 'url', value: 'a%20b' }] },
  ],
  [sent('{"responseCode":"0"}'), { isSuccess: true, message: '' }],
  [sent('{"responseCode":"01","message":"Sold out"}'), { isSuccess: false, message: 'Sold out' }],
  ...[sent('null'), sent('hello'), 'undefined', '', '%%%'].map(
    (text) => [text, { isSuccess: false, message: '' }] as const,
  ),
])('reads the answer %s as %o', (message, answer) => expect(readPageAnswer(message)).toEqual(answer));

it('keeps scanned or typed text from running as a script or changing a URL', () => {
  const calls: string[] = [];
  // The context holds just these names, so a call to anything else would throw.
  const run = (statement: string, href: string) =>
    runInNewContext(unlessPageChanged(statement), {
      location: { href },
      addItem: (code: string) => calls.push(code),
      updateMemberNumber: (number: string, email: string) => calls.push(number, email),
    }) as unknown;
  // Combines both quote kinds, a bracket and a backslash; unescaped, it would end the string
  // literal early and start a call to `x`.
  const code = `1');x("\\'`;
  run(pageCalls.addItem(code, 'qr'), `${root}index.html`);
  run(pageCalls.updateMemberNumber('7001', "o'hara%40shop.example"), `${root}index.html`);
  // The root occurs in this address, but not at position 0, so the call is skipped and "lost"
  // never reaches `calls`.
  run(pageCalls.addItem('lost', 'qr'), `https://stranger.example/?${root}index.html`);
  expect(calls).toEqual([code, '7001', "o'hara@shop.example"]);
  // Unencoded, the & would cut the store ID to "1" and the # would start a fragment.
  const visit = { storeId: '1&token=2#', token: 't', languageId: '0' };
  expect(new URL(scanAndGoPageUrl('INDEX', visit)).searchParams.get('storeid')).toBe('1&token=2#');
});

// Containing the root is not enough: `..` climbs out of the sng folder, and text before an @ is
// user information, not the host.
it.each([
  ['', false],
  [`${root}basket.html`, true],
  [`${root}../Payment/CreditCardNotify`, false],
  [`https://stranger.example/?${root}`, false],
  [root.replace('://', '://stranger.example@').replace('localhost', 'evil.example'), false],
])('detects whether %s is one of the stores’ pages: %s', (address, isOwn) =>
  expect(isScanAndGoPage(address)).toBe(isOwn),
);
