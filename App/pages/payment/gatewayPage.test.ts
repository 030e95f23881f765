import { expect, it } from 'vitest';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { firstPaymentPage, parsePaymentUrl } from './gatewayPage';

const templates = {
  Amex2HTML: '${integrationJS}|${sessionId}',
  PaymeHTML: 'payme ${sessionId} ${sessionId}',
  WechatPayHTML: 'wechat ${sessionId}',
};
const BANK = 'https://bank.example/pay';

it.each<[mode: string, fields: Record<string, string>, page: object]>([
  ['CreditCardFullMPGS', { html: '<form>' }, { html: '<form>' }],
  [
    'CreditCardFullAmex2',
    { integrationJS: 'a.js?$&', sessionID: 's1' },
    { html: 'a.js?$&|s1', baseUrl: 'http://localhost' },
  ],
  ['EftPayMe', { sessionId: 's1' }, { html: 'payme s1 ${sessionId}' }],
  ['EftWechatPay', {}, { html: 'wechat ' }],
  ['CreditCardFulleNETS2', { a: '1&2' }, { uri: BANK, method: 'POST', body: 'a=1%262' }],
  ['CreditCardFulleNETS2', { HttpMethod: 'get' }, { uri: BANK, method: 'GET' }],
])('pays by %s with the fields %j on the page %j', (code, postData, page) => {
  store.dispatch(
    BaseActions.setAppMessage(Object.entries(templates).map(([messageCode, message]) => ({ messageCode, message }))),
  );
  const entry = Object.entries(postData).map(([key, value]) => ({ key, value }));
  const order = { paymentMode: { code }, authInfoFieldsNameValue: { entry } };
  const found = firstPaymentPage({ urlStr: BANK, navigationTitle: '', postData }, order);
  expect(found).toMatchObject(page);
  if ('method' in page && page.method === 'GET') expect(found).not.toHaveProperty('body');
});

it.each(['CreditCardFullAmex2', 'EftPayMe', 'EftWechatPay'])(
  'asks for another payment method if the shop has no page for %s',
  (code) => {
    store.dispatch(BaseActions.setAppMessage([]));
    const page = firstPaymentPage({ urlStr: BANK, navigationTitle: '' }, { paymentMode: { code } });
    expect(page).toMatchObject({ html: expect.stringContaining('pay in another way') });
  },
);

it.each([
  [`{"paymentUrl":"${BANK}?a=1&b=2"}`, `${BANK}?a=1&b=2`],
  ['{"paymentUrl":7}', undefined],
  ['null', undefined],
  ['Please wait', undefined],
  ['', undefined],
])('reads the next URL from the answer %s: %s', (answer, address) => expect(parsePaymentUrl(answer)).toBe(address));
