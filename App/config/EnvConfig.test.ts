/*
 * Checks the table of environments, the runtime change of the commerce URL and the building of
 * recommendation URLs. The settings are mocked before `EnvConfig` is first imported, because that
 * module reads them while it loads. Each test works on a newly loaded module, so a change to the
 * shared `EnvConfig` object does not reach the next test.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';

const settings = {
  environment: 'prod',
  sandboxUrl: 'http://localhost:9000',
  clientSecret: 'secret',
  cipherKey: '',
  appKey: 'key',
  trackingUrl: '',
  hosts: Object.fromEntries(
    ['TEST', 'DEV', 'SIT', 'UAT', 'PREPROD', 'PROD'].map((name) => [
      name,
      { app: `app.${name}`, commerce: `k7.${name}`, webShop: `web.${name}`, legacyWebShop: `old.${name}` },
    ]),
  ),
  advertising: { test: 'ad.test', preproduction: 'ad.pre', production: 'ad.prod' },
  recommendations: { test: 'https://nexo.test/ai', production: 'https://nexo.prod/ai' },
  scanAndGo: { test: 'sng.test/', production: 'sng.prod/' },
  applePayMerchant: { test: 'pay.test', production: 'pay.prod' },
  recommendationKey: { test: 'rec.test', production: 'rec.prod' },
  chat: { test: { appKey: 'chat.test' }, production: { appKey: 'chat.prod' } },
};
// `doMock` is not hoisted, so the factory can use `settings`. It affects later imports only, which
// is why `load` imports dynamically.
vi.doMock('../../settings.json', () => ({ default: settings }));

const load = () => import('./EnvConfig');
let env: Awaited<ReturnType<typeof load>>;
beforeEach(async () => {
  // Without the reset, `load` would return the cached module, including a host that an earlier
  // test had changed. The mock itself survives the reset.
  vi.resetModules();
  env = await load();
});

describe('the environment table', () => {
  // `toMatchObject` ignores fields that a row does not list, so `rest` names just those worth
  // checking for that environment.
  const row = (
    APP_URL: string,
    HYBRISK7_API: string,
    DEEP_LINK_SCHEME: string,
    MATERIAL_AD_URL: string,
    rest: object,
  ) => ({ APP_URL, BASE_URL: APP_URL, HYBRISK7_API, DEEP_LINK_SCHEME, MATERIAL_AD_URL, ...rest }) as const;
  // DEV borrows the commerce hosts of UAT, and PREPROD combines production chat with the test
  // recommendation key. `PROD2` is not a known name, so it shows the default entry. The lower-case
  // names check that case does not matter.
  it.each([
    ['test', row('app.TEST', '', '', 'ad.prod', { MERCHANTIDENTIFIER: '', OMNICHAT_APP_KEY: '' })],
    ['DEV', row('app.DEV', 'k7.UAT/api/v2/zuvar', '', 'ad.prod', { WEBSITE_K7_URL: 'k7.UAT', HYBRIS_URL: 'old.UAT' })],
    ['SIT', row('app.SIT', 'k7.SIT/api/v2/zuvar', 'lmtuat://zuvar/', 'ad.test', { OMNICHAT_APP_KEY: 'chat.test' })],
    [
      'PREPROD',
      row('app.PREPROD', 'k7.PREPROD/api/v2/zuvar', 'lmtpre://zuvar/', 'ad.pre', {
        OMNICHAT_APP_KEY: 'chat.prod',
        VELTRA_API_KEY: 'rec.test',
        SNG_BASE_URL: 'sng.test/SAG/',
      }),
    ],
    [
      'prod',
      row('app.PROD', 'k7.PROD/api/v2/zuvar', 'lmt://zuvar/', 'ad.prod', {
        VELTRA_API_KEY: 'rec.prod',
        SNG_BASE_URL: 'sng.prod/SAG/',
        AliPay_SCHEME: 'lmt://',
      }),
    ],
    [
      'PROD2',
      row('app.DEV', '', 'lmt://zuvar/', 'ad.prod', { DEEP_LINK_STORE_SCHEME: '', MERCHANTIDENTIFIER: 'pay.test' }),
    ],
    [
      'sandbox',
      row(
        'http://localhost:9000',
        'http://localhost:9001/api/v2/zuvar',
        'lmtuat://zuvar/',
        'http://localhost:9000',
        {},
      ),
    ],
  ])('%s', (name, entry) => expect(env.environment(name)).toMatchObject(entry));
});

it('updates the URL of the commerce platform, but not `HYBRISK7_API`', () => {
  env.updateHybisDomain('https://new.example');
  // `HYBRISK7_API` was joined from host and path when the entry was built, so it keeps the old
  // host.
  expect(env.EnvConfig).toMatchObject({ HYBRIS_K7_URL: 'https://new.example', HYBRISK7_API: 'k7.PROD/api/v2/zuvar' });
});

it.each([
  ['gys/zuvar', 'gys/zuvar'],
  ['/ai/v2/gys/zuvar', 'gys/zuvar'],
  ['v1/gys/zuvar', 'gys/zuvar'],
  ['https://old.example/ai/v2/gys/zuvar', 'gys/zuvar'],
  ['https://old.example/ai/gys/zuvar', 'gys/zuvar'],
  ['prodrecomm/v2/comboset/zuvar', 'prodrecomm/comboset/zuvar'],
])('builds the version 3 URL of %s', (path, bare) => {
  expect(env.getNexoV3Url(undefined, path)).toBe(`https://nexo.prod/ai/v3/${bare}`);
  expect(env.getNexoV3Url({ NEXO: { nexo_domain: 'https://other.example/ai/v2/' } }, path)).toBe(
    `https://other.example/ai/v3/${bare}`,
  );
});

// The number and null are turned into the texts "7" and "null", which fail the https test just as
// the http address does.
it.each(['http://other.example/ai', 7, null])(
  'keeps the default recommendation host if the configured one is %s',
  (nexo_domain) => expect(env.getNexoDomain({ NEXO: { nexo_domain } })).toBe('https://nexo.prod'),
);
