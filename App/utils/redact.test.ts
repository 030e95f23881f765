import { expect, it } from 'vitest';
import { UserApi } from '@/services/account/UserApi';
import { CartApi } from '@/services/cart/CartApi';
import { OrderApi } from '@/services/orders/OrderApi';
import { openSandbox } from '../../tests/sandbox';
import { logIn, startSession } from '../../tests/session';
import { redact } from './redact';

const SECRET = 'S3cr3t-0nly';
const JWT = 'eyJhbGciOiJIUzI1NiJ9.eyJzdWIiOiIxIn0.dBjftJeZ4CVP';

it.each<[call: string, record: unknown, stays: readonly string[]]>([
  [
    'login',
    { username: SECRET, password: SECRET, client_id: 'app_android', client_secret: SECRET, grant_type: 'password' },
    ['app_android', 'password'],
  ],
  ['login as a form', `username=${SECRET}&password=${SECRET}&grant_type=password`, ['password=']],
  ['login as JSON text', { data: JSON.stringify({ nested: { pwd: SECRET }, page: 3 }) }, ['page', '3']],
  ['token by code', { code: SECRET, code_verifier: SECRET, redirect_uri: 'https://shop.example' }, ['shop.example']],
  ['token by x-token', { xToken: SECRET, grant_type: 'custom' }, ['custom']],
  ['token by sign-on', { memberId: '77', authId: SECRET }, ['77']],
  ['token by fingerprint', { device_id: 'phone', token: SECRET }, ['phone']],
  ['token answer', { access_token: SECRET, refresh_token: SECRET, expires_in: 600 }, ['600']],
  ['login page', { _csrf: SECRET, username: SECRET, password: SECRET }, ['username']],
  ['changed password', { params: { old: SECRET, new: SECRET, $config: { action: 'changePassword' } } }, ['changePass']],
  ['account deletion', { reason: { answerId: 'other', freeTextContent: SECRET } }, ['other']],
  ['card activation', { memberCardForm: { memberCardCode: SECRET, password: SECRET } }, ['memberCardForm']],
  ['registration', { registerForm: { email: SECRET, pwd: SECRET, checkPwd: SECRET } }, ['registerForm']],
  ['one-time code', { uid: '1', otpVerify: { passphrase: SECRET, target: '91234567' } }, ['uid']],
  [
    'form fields',
    {
      fields: [
        { name: 'otpVerify', inputValue: SECRET },
        { name: 'floor', inputValue: SECRET },
        { name: 'district', inputValue: 'EAST' },
      ],
    },
    ['EAST'],
  ],
  [
    'photo and receipt',
    { imgBase64: SECRET, receiptParams: { file_content: SECRET }, file_content: SECRET, searchType: 'image' },
    ['searchType'],
  ],
  ['payment', { orderId: 'A1', encryptedPayload: SECRET, paymentInfoData: { number: SECRET } }, ['A1']],
  [
    'gateway form',
    {
      entry: [
        { key: 'signature', value: SECRET },
        { key: 'amount', value: '9.5' },
      ],
    },
    ['amount', '9.5'],
  ],
  [
    'e-voucher',
    { to: 'Detail', coupon: { voucherCode: SECRET, code: SECRET, type: 'VOUCHER' } },
    ['Detail', 'VOUCHER'],
  ],
  ['e-voucher added to a cart', { code: SECRET, voucherSourceType: 'GIT' }, ['GIT']],
  ['e-voucher removed from a cart', { url: `/carts/1/vouchers/${SECRET}?lang=en` }, ['/carts/1/vouchers/']],
  ['QR code for a till', { data: { qrcode: SECRET, expired: false } }, ['expired']],
  ['card', { cardNumber: SECRET, cvv: SECRET, expiryMonth: SECRET, bankCardNumber: SECRET, bank: 'B' }, ['bank']],
  [
    'headers',
    {
      Authorization: SECRET,
      'access-token': SECRET,
      'x-session-token': SECRET,
      'Waiting-Room-Access-Token': SECRET,
      apikey: SECRET,
      'X-CVN-CLIENT': SECRET,
      sessionId: SECRET,
      'X-App-Version': '7.1',
    },
    ['7.1'],
  ],
  ['sign-on link', `lmt://zuvar/PDP?ssotoken=${SECRET}#token=${SECRET}`, ['lmt://zuvar/PDP?ssotoken=']],
  [
    'link with an unnamed parameter',
    `Cannot open https://pay.example/page?${SECRET} now`,
    ['Cannot open https://pay.example/page', 'now'],
  ],
  ['link with a login', `https://amy:${SECRET}@shop.example/a`, ['https://shop.example/a']],
  ['relative URL', { url: `/User/CreateToken?&langId=1&appKey=${SECRET}` }, ['/User/CreateToken', 'appKey=']],
  ['token in a message', new Error(`Refused: Bearer ${JWT}, ${JWT}`), ['Refused']],
  ['parameters', new URLSearchParams({ upgradeToken: SECRET }), ['upgradeToken=']],
])('hides the secrets of: %s', (_, record, stays) => {
  const text = JSON.stringify(redact({ very: [{ deep: record }] }));
  expect(text).not.toContain(SECRET);
  expect(text).not.toContain(JWT);
  for (const part of stays) expect(text).toContain(part);
});

it('hides the personal data in a profile, its addresses, carts and orders', async () => {
  const shop = openSandbox();
  const { store } = startSession(shop);
  await logIn(store);
  const { data: profile } = await UserApi.getProfile('current');
  const { data: book } = await UserApi.getAddressList('current');
  const { carts } = await CartApi.getLatestCart('current', { fields: 'FULL' });
  const order = await OrderApi.getOrderInfo({ orderCode: '90012345', lang: 'en' });
  const [home] = book.addresses ?? [];
  const kept = JSON.stringify(redact([profile, book, carts, order, `For ${profile.uid}`]));
  const own = [profile.uid, profile.name, profile.lastName, profile.mobileNumber, home?.streetName];
  expect(own).not.toContain(undefined);
  for (const one of own) expect(kept).not.toContain(one);
});

it('leaves all other data and the original unchanged', () => {
  const record = {
    code: 'BP_1',
    slotPosition: 'top',
    pinned: true,
    option: 'red',
    name: 'Tea #1 (a ? b)',
    price: 12.5,
    list: [null, undefined, ''],
    password: '',
    url: 'https://shop.example/a/b',
  };
  expect(redact(record)).toEqual(record);
  const login = { password: SECRET };
  redact(login);
  expect(login.password).toBe(SECRET);
});

it('stops at circular references and at the given depth', () => {
  const circular: Record<string, unknown> = { a: 1 };
  circular.self = circular;
  expect(redact(circular)).toEqual({ a: 1, self: '(more)' });
  expect(redact({ a: { b: { c: 1 } } }, 2)).toEqual({ a: { b: '(more)' } });
});
