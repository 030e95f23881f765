import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Popup } from '@/components/popup/Popup';
import { DeviceStore } from '@/platform/storage';
import type { MaterialBannerItem } from '@/services/home/advertising';
import { CmsApi } from '@/services/home/CmsApi';
import { savedMaterialToken } from '@/services/home/materialToken';
import space from '../../../sandbox/advertising/data.json';
import own from '../../../sandbox/home/advertisements.json';
import settings from '../../../settings.json';
import { openSandbox } from '../../../tests/sandbox';
import { startSession } from '../../../tests/session';
import BaseActions from '../base/slice';
import { initMaterialToken } from '../session/startUpSteps';
import { getFullAd } from './greetingSagas';
import { workers } from './sagas';
import CustomModuleActions from './slice';

const shop = openSandbox();
let session: ReturnType<typeof startSession>;
const home = () => session.store.getState().customModuleStore;
const configure = (buConfig: Parameters<typeof BaseActions.getBuConfigFromCmsSuccess>[0]) =>
  session.store.dispatch(BaseActions.getBuConfigFromCmsSuccess(buConfig));

beforeEach(async () => {
  await DeviceStore.removeItem('material_full_screen_response');
  shop.failure = '';
  session = startSession(shop);
  session.store.dispatch(BaseActions.changeLanguageSuccess({ lang: 'EN' }));
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

describe('the home page', () => {
  const load = () => session.run(workers.getCustomConfig, CustomModuleActions.getCustomConfig('categoryHome', false));

  it('loads its tabs, and the links after them', async () => {
    await load();
    expect(home().homeConfig.length).toBeGreaterThanOrEqual(3);
    expect(home().promotionButton?.[0]?.config?.itemList).toHaveLength(3);
    expect([home().homeLoading, home().isQuickLinkConfigUpdated]).toEqual([false, false]);
  });

  it('keeps its content when the request fails or the answer is incomplete', async () => {
    await load();
    const { homeConfig } = home();
    for (const failure of ['status=500', 'lost=1', 'code=E1']) {
      shop.failure = failure;
      await load();
    }
    const answer = vi.spyOn(CmsApi, 'getCustomConfig').mockResolvedValue({ success: true, data: {} });
    await load();
    answer.mockResolvedValue({ success: true, data: { homepage: [] } });
    await load();
    answer.mockResolvedValue({ success: false });
    await load();
    expect([home().homeConfig, home().homeLoading, home().hasHomeFailed]).toEqual([homeConfig, false, true]);
  });

  it('shows its tabs even if the quick links cannot be parsed', async () => {
    const homepage = [{ configKey: 'categoryHome' }, { configKey: 'other' }];
    vi.spyOn(CmsApi, 'getCustomConfig').mockResolvedValue({
      success: true,
      data: { homepage, quickLink: { configJson: '[{' }, promotionButton: {} },
    });
    await load();
    expect([home().homeConfig, home().quickLinkConfig]).toEqual([homepage.slice(0, 1), undefined]);
  });
});

it('loads the static content in the requested language', async () => {
  await session.run(workers.getTnc, CustomModuleActions.getTnc({ lang: 'ZT' }));
  expect(home().tncAgreement).toContain('銷售條款');
  expect(home().staticContent.map(({ key }) => key)).toContain('BEGINNER_GUIDE');
});

it('passes modules their components, and nothing when the request fails', async () => {
  const onSuccess = vi.fn();
  const requestComponents = () =>
    session.run(
      workers.getHybrisCmsComponents,
      CustomModuleActions.getHybrisCmsComponents({ componentIds: 'breakfast,hotpot', pageSize: 2 }, onSuccess),
    );
  await requestComponents();
  shop.failure = 'status=500';
  await requestComponents();
  expect(onSuccess.mock.calls).toEqual([
    [[expect.objectContaining({ bundleCode: 'breakfast' }), expect.objectContaining({ bundleCode: 'hotpot' })]],
  ]);
});

it('shows an error when the products of a bundle cannot be loaded', async () => {
  const alert = vi.spyOn(Popup, 'Alert');
  const onSuccess = vi.fn();
  const requestBundles = () =>
    session.run(workers.getBundleList, CustomModuleActions.getBundleList('hotpot', onSuccess));
  await requestBundles();
  shop.failure = 'status=500';
  await requestBundles();
  expect([onSuccess.mock.calls.length, home().bundleList.bundleDatalist?.length, alert.mock.calls.length]).toEqual([
    1, 4, 1,
  ]);
});

describe('the advertising platform', () => {
  const slider = () =>
    new Promise<readonly MaterialBannerItem[]>((resolve) => {
      void session.run(workers.getMaterialHomeSlider, CustomModuleActions.getMaterialHomeSlider('01000000', resolve));
    });

  beforeEach(async () => {
    configure({ config: { HOME_SLIDER_ENABLE: true }, MP: { ENABLE_SUB_CATEGORY_BANNER: true } });
    await session.run(initMaterialToken);
  });

  it('returns banners in the same form as the shop’s own', async () => {
    const [first, ...more] = await slider();
    expect([first?.page_index, first?.accessToken, more.length]).toEqual([2, session.base().materialToken, 1]);
    expect(first?.targetConfigV2.zt.params?.value).toContain('://');
  });

  it('saves its token on the device, but not in plain text, and reuses it', async () => {
    const saved = (await DeviceStore.getItem('material_full_screen_response')) ?? '';
    const { clientSecret } = settings.advertisingClient.production;
    expect([saved.includes(session.base().materialToken ?? ''), saved.includes(clientSecret)]).toEqual([false, false]);
    expect((await savedMaterialToken())?.data?.access_token).toBe(session.base().materialToken);
    await session.run(initMaterialToken);
    expect(session.sent('/oauth2/token')).toHaveLength(1);
  });

  it.each(['status=500', 'lost=1'])('returns no banners when it fails with %s', async (failure) => {
    shop.failure = failure;
    expect(await slider()).toEqual([]);
  });

  it('gets no request while it is disabled, or without a token', async () => {
    configure({ config: {} });
    expect(await slider()).toEqual([]);
    configure({ config: { HOME_SLIDER_ENABLE: true } });
    session.store.dispatch(BaseActions.setMaterialToken(undefined));
    expect(await slider()).toEqual([]);
    const refused = vi.fn();
    await session.run(
      workers.getMaterialProduct,
      CustomModuleActions.getMaterialProduct('1', 'ProductListingPage', undefined, refused),
    );
    expect(refused.mock.calls).toEqual([[{ message: 'Condition not satisfied for getMaterialProduct' }]]);
    expect(session.sent('/AdMaterial')).toEqual([]);
  });

  it('gets at most ten categories in a request', async () => {
    const codes = [...Array.from({ length: 22 }, (_, index) => `${index}`), '05010000'];
    await session.run(workers.getMaterialSubCategoryBanner, CustomModuleActions.getMaterialSubCategoryBanner(codes));
    const bodies = await Promise.all(
      session.sent('/AdMaterial').map(async (request) => (await request.json()) as { imp: unknown[] }),
    );
    expect(bodies.map(({ imp }) => imp.length)).toEqual([10, 10, 3]);
    expect(Object.keys(home().subCategoryBanners ?? {})).toEqual(['05010000']);
  });
});

it('waits for the first advertising token, but only for a limited time', async () => {
  configure({ config: { HOME_SLIDER_ENABLE: true } });
  vi.useFakeTimers();
  const onSuccess = vi.fn();
  const loading = session.run(workers.getMaterialHomeSlider, CustomModuleActions.getMaterialHomeSlider('', onSuccess));
  await vi.advanceTimersByTimeAsync(2900);
  expect(onSuccess).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(200);
  await loading;
  expect(onSuccess.mock.calls).toEqual([[[]]]);
});

describe('the full-screen advertisement', () => {
  const splash = space.find(({ slot }) => slot === 'Splash') ?? { on: false };
  const showGreeting = (config = {}) => {
    configure({ config: { NEW_FULL_SCREEN_AD_ENABLE: true, IS_SHOW_FRONTEND_CAMPAIGNS_POPUP: true, ...config } });
    return session.run(getFullAd, true, undefined, true);
  };
  const switchOn = (advertiser: boolean, campaign: boolean, shopsOwn: boolean) => {
    splash.on = advertiser;
    own.campaign.on = campaign;
    own.fullScreen.on = shopsOwn;
  };
  beforeEach(() => {
    session.store.dispatch(BaseActions.setDeliveryFilter(false));
    return session.run(initMaterialToken);
  });
  afterEach(() => switchOn(false, false, false));
  const greeting = () => [home().fullScreenAd.image, home().insiderfullScreenAd?.uid];

  it.each([
    ['an advertiser first', [true, true, true], [expect.stringContaining('icecream-EN'), undefined]],
    ['then a campaign', [false, true, true], [undefined, 'campaign-fruit']],
    ['then the shop itself', [false, false, true], ['/medias/home/hotpot-EN.svg', undefined]],
    ['and otherwise nobody', [false, false, false], [undefined, undefined]],
  ] as [string, [boolean, boolean, boolean], unknown[]][])('is chosen in order: %s', async (_, sources, expected) => {
    switchOn(...sources);
    await showGreeting();
    expect(greeting()).toEqual(expected);
    expect(home().myaccBannerAd?.title).toBe('Members pay less');
    expect(JSON.stringify(session.base().adsTimestamp ?? {})).not.toContain('accessToken');
  });

  it('is the shop’s own if the advertising platform fails', async () => {
    switchOn(true, false, true);
    shop.failure = 'status=500&path=/mp/';
    await showGreeting();
    expect(greeting()).toEqual(['/medias/home/hotpot-EN.svg', undefined]);
  });

  const MINUTE = 60_000;
  const last = { hideSplashAdTime: 30, lastUpdatedBanner: 'hotpot', currentTimestamp: 0 };
  it.each([
    ['on the first visit', {}, false, true],
    ['not before the introduction', {}, true, false],
    ['not again before its interval has passed', { ...last, currentTimestamp: -20 * MINUTE }, false, false],
    ['again after its interval', { ...last, currentTimestamp: -31 * MINUTE }, false, true],
    ['at once when it has changed', { ...last, lastUpdatedBanner: 'tea' }, false, true],
  ])('appears %s, if it is the shop’s own', async (_, stamp, isFirstStart, isShown) => {
    switchOn(false, false, true);
    session.store.dispatch(BaseActions.setDeliveryFilter(isFirstStart));
    const { currentTimestamp = 0 } = stamp as Partial<typeof last>;
    if (Object.keys(stamp).length > 0)
      session.store.dispatch(
        BaseActions.setAdsTimestamp({ ...stamp, currentTimestamp: Date.now() + currentTimestamp }),
      );
    await showGreeting();
    expect(Boolean(home().fullScreenAd.image)).toBe(isShown);
  });
});

it('loads the extras of the home page, and stops at the first failure', async () => {
  const finished = vi.fn();
  const start = () => session.run(workers.getHomeInitConfig, CustomModuleActions.getHomeInitConfig(finished));
  configure({ CF: { IS_PARTNER_CARD_PROMOTION_ENABLED: true } });
  await start();
  expect([finished.mock.calls.length, session.store.getState().promotion.bankDay]).toEqual([1, true]);
  shop.failure = 'status=500&path=/appSplash';
  await start();
  expect(finished).toHaveBeenCalledTimes(1);
});
