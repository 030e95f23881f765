/*
 * Tests crash reporting from the public functions down to the calls that reach Sentry, which a
 * recorder lists. The tests share one real store and the module's state, so their order matters:
 * the first needs reporting not yet started, and the profile set in a later test stays in the
 * store. The cases cover which reports and breadcrumbs are dropped, which tags are attached and
 * that secrets are masked.
 */
import { createStore } from '@reduxjs/toolkit';
import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { reportError } from '@/platform/errors';
import { recorder } from '@/platform/recorder';
import { Sentry } from '@/platform/sdk/sentry';
import { setAppStore } from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { reducers } from '@/store/reducers';
import {
  callApiInfo,
  initSentry,
  SentryAddBreadcrumb,
  SentryAddCheckoutAPIBreadcrumb,
  SentryCaptureAPIError,
  SentryLogCheckoutStep,
} from './SentrySetup';

const store = createStore(reducers);
// The code under test reads the configuration and the profile through AppStore, so it must be
// given this store first.
setAppStore(store);

/**
 * Gives the first argument of each recorded call with this name, and an empty list if there was
 * none.
 */
const callsTo = (call: string) =>
  recorder.list('Sentry').flatMap(({ call: one, details }) => (one === call ? [details[0]] : []));
const K7 = 'https://k7.example/api/v2/zuvar';
/**
 * The authorization header and the body hold secrets that must not get out, while the app version
 * must survive. The status sits on the request, which is where SentryCaptureAPIError looks first.
 */
const failure = (data: unknown, status = 400) => ({
  isAxiosError: true,
  config: { url: '/cards', headers: { Authorization: 'SECRET', 'X-App-Version': '7' }, data: '{"cvv":"SECRET"}' },
  request: { status },
  response: { data },
});

it('sends nothing before it is started, and then includes the last request', () => {
  SentryAddBreadcrumb({ category: 'payment' });
  SentryCaptureAPIError(`${K7}/carts`, failure({}));
  callApiInfo('HTTP REQUEST', 'get', 'https://shop.example/a?ssotoken=SECRET', 'EN');
  // The tags set while SentrySetup loads and the context set by callApiInfo leave no record
  // either, yet both show up in the first report.
  expect(recorder.list('Sentry')).toEqual([]);
  initSentry();
  Sentry.captureMessage('hello');
  const contexts = {
    'HTTP REQUEST': { method: 'get', url: 'https://shop.example/a?ssotoken=*', acceptLanguage: 'EN' },
  };
  const caseCode: unknown = expect.stringMatching(/^\d+_\d+$/);
  expect(callsTo('report')).toMatchObject([{ message: 'hello', contexts, tags: { caseCode } }]);
});

describe('after the start', () => {
  beforeAll(initSentry);
  beforeEach(() => recorder.clear());

  it('keeps only relevant breadcrumbs, and those of API calls only during the checkout', () => {
    const call = (message: string) => ({ category: 'API', message, data: { headers: { 'access-token': 'SECRET' } } });
    SentryAddCheckoutAPIBreadcrumb(call('early'));
    SentryLogCheckoutStep('Cart');
    SentryAddCheckoutAPIBreadcrumb(call('in the cart'));
    SentryLogCheckoutStep('Explore');
    SentryAddCheckoutAPIBreadcrumb(call('late'));
    // Dropped by beforeBreadcrumb for its category, whereas payment passes without regard to the
    // checkout.
    SentryAddBreadcrumb({ category: 'telemetry.api_retry' });
    SentryAddBreadcrumb({ category: 'payment', message: 'https://bank.example/pay?session=SECRET' });
    expect(callsTo('breadcrumb')).toEqual([
      { category: 'API', message: 'in the cart', level: 'debug', data: { headers: { 'access-token': '*' } } },
      { category: 'payment', message: 'https://bank.example/pay?session=*', level: 'debug' },
    ]);
  });

  it('reports a failed call with its error codes and the member number, but without secrets', () => {
    const data = { errors: [{ msgCode: 'E1' }, { msgCode: 'E2' }], refresh_token: 'SECRET' };
    SentryCaptureAPIError(`${K7}/users/12345/carts/0007?lang=en`, failure(data), { service: 'Hybris' });
    // The member number is read at the time of each report, so the first call is tagged as guest
    // and the second as 77.
    store.dispatch(BaseActions.setProfileInfo({ uid: 'amy', loyaltyInformation: { memberNumber: '77' } }));
    SentryCaptureAPIError(`${K7}/carts`, failure({ error: 'E3' }, 500));
    expect(callsTo('report')).toMatchObject([
      {
        transaction: '/users/*/carts/*',
        tags: { cfId: 'guest', errorCode: 'E1,E2', statusCode: 400, Akamai: false, service: 'Hybris' },
        contexts: {
          api_response: { request_url: `${K7}/users/12345/carts/0007?lang=*` },
          errorRequest: { data: { headers: { 'X-App-Version': '7' } } },
          errorResponse: { data: { errors: data.errors } },
        },
      },
      { tags: { cfId: '77', errorCode: 'E3', statusCode: 500 } },
    ]);
    // toMatchObject ignores additional fields, so a secret left in one of them shows up only in
    // this search.
    expect(JSON.stringify(callsTo('report'))).not.toContain('SECRET');
  });

  it("finds the reference number on the bot protection's page", () => {
    // The match stops at the tag; the escaped space is removed and the escaped hash and dots are
    // restored, which leaves #18.ab12.3.
    const page = 'Denied. Reference&#32;&#35;18&#46;ab12&#46;3<P>';
    SentryCaptureAPIError(`${K7}/carts`, { request: { status: 403 }, response: { data: page } });
    expect(callsTo('report')).toMatchObject([
      { tags: { errorCode: '#18.ab12.3', Akamai: true }, exception: { values: [{ value: 'Akamai Error 403' }] } },
    ]);
  });

  const SENTRY = { SENTRY_API_IGNORE_ERROR_CODE: 'E1,E2', SENTRY_API_IGNORE_PATH: '/stores,/users/*/carts' };
  it.each([
    ['a request from the search box', '/search/autocomplete/tea', failure({ error: 'E9' }), 0],
    ['the waiting room', '/carts', failure({}, 310), 0],
    ['an ignored error code', '/carts', failure({ error: 'E1' }), 0],
    ['an ignored error code next to another', '/carts', failure({ errors: [{ msgCode: 'E1' }, { msgCode: 'E9' }] }), 1],
    ['an ignored path', '/users/8/carts?lang=en', failure({ error: 'E9' }), 0],
    ['an answer without an error code', '/carts', failure('<html>', 502), 1],
  ])('applies the ignore rules to %s', (_, path, error, reports) => {
    store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ SENTRY }));
    SentryCaptureAPIError(K7 + path, error);
    expect(callsTo('report')).toHaveLength(reports);
  });

  it('ignores handled errors, unless they are marked with `debugLog`', () => {
    Sentry.captureException(new Error('handled'));
    Sentry.captureException(Object.assign(new Error('wanted'), { debugLog: true }));
    expect(callsTo('report')).toMatchObject([{ exception: { values: [{ value: 'wanted' }] } }]);
  });

  it('reports unexpected errors without personal data, but no failed requests or lost connections', () => {
    const log = vi.spyOn(console, 'error').mockImplementation(() => {});
    reportError(new TypeError('No cart for amy@example.com'), 'checkout');
    reportError({ message: 'Wrong password', code: 400 }, 'login');
    reportError(Object.assign(new Error('Loading module /a.js failed'), { name: 'AsyncRequireError' }), 'page');
    reportError(new DOMException('A network error occurred.', 'NetworkError'), 'fonts');
    log.mockRestore();
    expect(callsTo('report')).toMatchObject([
      { exception: { values: [{ type: 'TypeError', value: 'No cart for *' }] } },
    ]);
  });
});
