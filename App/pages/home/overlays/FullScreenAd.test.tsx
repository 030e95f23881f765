import { act, fireEvent, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { beforeEach, expect, it, vi } from 'vitest';
import * as router from '@/navigation/links/DeepLinkRouter';
import { recorder } from '@/platform/recorder';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import { DeviceStore } from '@/platform/storage';
import { CmsApi } from '@/services/home/CmsApi';
import { materialRequest } from '@/services/home/materialRequest';
import type { InsiderPopupBanner } from '@/services/home/records';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import CustomModuleActions from '@/store/home/slice';
import { advanceTime, renderUnderOverlays } from '../../../../tests/overlays';
import { FullScreenAd } from './FullScreenAd';

interface Film {
  uri: string;
  onProgress: (time: number, duration: number) => void;
  onEnd: () => void;
  onError: () => void;
}
let film: Film | undefined;
vi.mock('@/platform/video/AdVideoPlayer', () => ({
  AdVideoPlayer: (props: Film) => {
    film = props;
    return props.uri;
  },
}));
// The test environment does not load images.
vi.mock('@/components/kit/image', async (original) => ({
  ...(await original<object>()),
  Image: ({ onError }: { onError?: () => void }) => <img alt="" onError={onError} />,
}));
const handleLink = vi.spyOn(router, 'handleFullScreenAdLink').mockReturnValue(undefined);
const jump = vi.spyOn(router, 'handleDeeplinkJump').mockReturnValue(undefined);
void FirebaseAnalytics.setCollectionEnabled(true);
const reported = (name: string) => recorder.list('Firebase Analytics').filter(({ call }) => call === name).length;

const { setFullScreenAd, setVideoFullScreenAd, setInsiderFullScreenAd } = CustomModuleActions;
const shopFilm = { type: 'SPLASH_VIDEO_AD', image: 'film.ts', ladingTarget: 'app://summer' };
const home = (isFocused = true) => <Provider store={store}>{isFocused && <FullScreenAd />}</Provider>;
/** Waits for the advertisement, whose code is loaded on demand. */
async function arrived() {
  await act(() => vi.dynamicImportSettled());
  await advanceTime(400);
}
async function greet(...actions: Parameters<typeof store.dispatch>[0][]) {
  for (const action of actions) store.dispatch(action);
  const page = renderUnderOverlays(home());
  await arrived();
  return page;
}
const ad = () => screen.queryByTestId('viewPopupAd');
const picture = () => screen.getByTestId('btnHomeComponentsFullscreenadTouchableOpacity2');
const skip = () => screen.getByRole('button', { name: /^Skip/ });

beforeEach(() => {
  film = undefined;
  store.dispatch(CustomModuleActions.resetAllState());
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { VIDEO_AD_POPUP_COUNTDOWN_DURATION: 5 } }));
  recorder.clear();
  vi.clearAllMocks();
});

it('shows once, reports its view and tap, and opens its target', async () => {
  const count = vi.spyOn(materialRequest, 'get').mockResolvedValue(undefined);
  const { redraw } = await greet(
    setFullScreenAd({
      image: 'a.jpg',
      ladingTarget: 'app://PLPC/04',
      onShowEvent: 'https://ads.example/show?&l=9',
      onClickEvent: 'https://ads.example/click?&l=9',
      accessToken: 'token',
    }),
  );
  expect(reported('view_promotion')).toBe(1);
  fireEvent.click(picture());
  await advanceTime(400);
  expect([ad(), handleLink.mock.calls, reported('select_promotion')]).toEqual([null, [['app://PLPC/04']], 1]);
  expect(count.mock.calls.map(([url]) => url)).toEqual([
    'https://ads.example/show?&l=9',
    'https://ads.example/click?&l=9',
  ]);
  redraw(home(false));
  redraw(home());
  await arrived();
  expect(ad()).toBeNull();
});

it.each([
  { how: 'its button', leave: () => fireEvent.click(screen.getByTestId('btnPopUpClose')) },
  { how: 'the back key', leave: () => fireEvent.keyDown(window, { key: 'Escape' }) },
  { how: 'an image that fails to load', leave: () => fireEvent.error(picture().children[0] ?? picture()) },
])('closes with $how', async ({ leave }) => {
  await greet(setFullScreenAd({ image: 'https://a.example/a.jpg' }));
  leave();
  await advanceTime(400);
  expect([ad(), handleLink.mock.calls]).toEqual([null, []]);
});

it('lets a video be skipped after its countdown, which never increases', async () => {
  await greet(setVideoFullScreenAd(shopFilm));
  act(() => film?.onProgress(2, 30));
  act(() => film?.onProgress(0, 30));
  fireEvent.click(skip());
  fireEvent.keyDown(window, { key: 'Escape' });
  await advanceTime(700);
  expect(skip()).toHaveTextContent('Skip in 3 s');
  act(() => film?.onProgress(5, 30));
  fireEvent.click(skip());
  await advanceTime(700);
  expect(ad()).toBeNull();
});

it('lets a video be skipped even if it is stuck', async () => {
  await greet(setVideoFullScreenAd(shopFilm));
  await advanceTime(11_000);
  fireEvent.click(skip());
  await advanceTime(700);
  expect(ad()).toBeNull();
});

it.each([
  { what: 'its image', image: 'still.jpg', shown: true },
  { what: 'nothing', image: undefined, shown: false },
])('shows $what instead of a video that cannot be played', async ({ image, shown }) => {
  const convert = vi.spyOn(CmsApi, 'callConvertVideoToTs').mockResolvedValue({ data: { tsUrl: 'a.ts' } });
  await greet(setFullScreenAd({ fromAdVideo: 'https://a.example/a.mp4', image }));
  expect([film?.uri, convert.mock.calls.length]).toEqual(['a.ts', 1]);
  act(() => film?.onError());
  await advanceTime(400);
  expect(screen.queryByTestId('btnPopUpClose') !== null).toBe(shown);
  if (shown) fireEvent.click(screen.getByTestId('btnPopUpClose'));
  await advanceTime(400);
});

it('closes when another screen opens, and is replaced by a later advertisement', async () => {
  const { redraw } = await greet(setVideoFullScreenAd(shopFilm));
  expect(film?.uri).toBe('film.ts');
  redraw(home(false));
  await advanceTime(400);
  expect(ad()).toBeNull();
  redraw(home());
  await arrived();
  expect(ad()).not.toBeNull();
  act(() => void store.dispatch(setFullScreenAd({ image: 'chosen.jpg' })));
  await arrived();
  expect(screen.getAllByTestId('viewPopupAd')).toHaveLength(1);
  fireEvent.click(screen.getByTestId('btnPopUpClose'));
  await advanceTime(400);
  expect(ad()).toBeNull();
});

const campaign: InsiderPopupBanner = {
  uid: 'fruit',
  name: 'Ripe',
  targetPromotion: 'SUMMER_2024_HK',
  media: { code: 'M01' },
  mediaForApp: { url: '/fruit.jpg' },
  appLink: 'app://PLPC/01',
};
const pops = async (banner: InsiderPopupBanner) => {
  await greet(setVideoFullScreenAd(shopFilm), setInsiderFullScreenAd(banner));
  return screen.queryByRole('button', { name: 'Ripe' });
};

it('shows a campaign popup for a few seconds', async () => {
  const popup = await pops(campaign);
  expect(popup).not.toBeNull();
  await advanceTime(5000);
  await advanceTime(400);
  expect([screen.queryByRole('button', { name: 'Ripe' }), jump.mock.calls]).toEqual([null, []]);
});

it.each([
  { when: 'it has just been seen', banner: { uid: 'seen' }, config: { HOMEPAGE_POPUP_AD_TIME_INTERVAL: 60 } },
  { when: 'the interval is a text', banner: { uid: 'seen' }, config: { HOMEPAGE_POPUP_AD_TIME_INTERVAL: '60' } },
  { when: 'another has just been seen', banner: { eligibleDuration: '60000' } },
  { when: 'its minimum interval is unreadable', banner: { eligibleDuration: 'soon' } },
])('does not pop up when $when', async ({ banner, config = {} }) => {
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config }));
  const now = Date.now();
  await DeviceStore.setItem('HOMEPAGE_LAST_POPUP_AD_ID', 'seen');
  await DeviceStore.setItem('HOMEPAGE_POPUP_AD_LAST_DISPLAY_TIME', String(Math.floor(now / 1000)));
  await DeviceStore.setItem('ELIGIBLE_DURATION_START_DATE', String(now));
  expect(await pops({ ...campaign, ...banner })).toBeNull();
  const closed = screen.queryByRole('button', { name: /^Skip/ });
  if (closed) fireEvent.click(closed);
  await advanceTime(700);
  expect(screen.queryByRole('dialog')).toBeNull();
});
