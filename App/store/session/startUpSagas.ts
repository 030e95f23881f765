import { all, call, delay, fork, join, put, race, select, take } from 'typed-redux-saga';
import { reportError } from '@/platform/errors';
import { getCurrentPosition } from '@/platform/location';
import { isLocationReadGranted } from '@/platform/permissions/DevicePermissions';
import { isK7PlatformUpgradeEnabled } from '@/services/authorization/login';
import { DonationCampaignApi } from '@/services/base/AppDeviceApi';
import { getBuConfigFromCms as fetchBuConfig } from '@/services/base/getBuConfigFromCms';
import type { BuConfig } from '@/services/base/records';
import { shouldCallGetMaterialFullAdToken } from '@/services/home/materialRequest';
import { getMaterialFullAdToken, savedMaterialToken } from '@/services/home/materialToken';
import { onBuConfigChanged, setAndroidUserAgent, token } from '@/services/http/settings';
import { decryptToken } from '@/utils/CryptoUtils';
import AccountActions from '../account/slice';
import VopActions from '../bank-offers/slice';
import { openCart } from '../cart/changing/changes';
import { getDeliveryMode, getLatestCart, savedGuestCart } from '../cart/loading/loading';
import CartActions from '../cart/slice';
import StoreActions from '../delivery/storeSlice';
import { loadBanners } from '../home/bannerSagas';
import CustomModuleActions from '../home/slice';
import type { RootState } from '../reducers';
import SearchActions, { SearchTypes } from '../search/slice';
import WishListActions from '../wishlist/slice';
import { postGetTokenByAnonymous } from './guestSagas';
import { loadTranslations } from './languageSagas';
import { registerDevice, takeCartAlong } from './loginSagas';
import { quietly } from '../base/quietly';
import BaseActions from '../base/slice';
import { postGetTokenByXToken, postGetVeltraToken, upgradeK7AuthorizationToken } from './tokenSagas';
import { getErrorMessageList } from '../base/messageSagas';
import type { Workers } from '../watch';

const state = () => select((root: RootState) => root);

/** The stepper asks again before it adds after this long (ms). */
const THIRTY_DAYS = 2_592_000_000;
/** The first CMS page may never come; what it brings is not worth holding up the cart for. */
const PATIENCE = 5000;

/** Runs a step of the chain; when it fails, the ones after it go on. */
function* attempt(name: string, step: () => Generator) {
  try {
    yield* call(step);
  } catch (error) {
    reportError(error, `start-up: ${name}`);
  }
}

/** Fetches the configuration and puts it into force. Gives null when there is none to be had. */
export function* getBuConfigFromCms() {
  try {
    const buConfig = yield* call(fetchBuConfig);
    if (!buConfig) return null;
    if (Object.keys(buConfig).length === 0) return buConfig;
    onBuConfigChanged(buConfig);
    yield* put(BaseActions.getBuConfigFromCmsSuccess(buConfig));
    setAndroidUserAgent();
    const { base } = yield* state();
    if (!base.isMaintenance && !base.didAutoUpgradeK7AuthorizationToken && isK7PlatformUpgradeEnabled())
      yield* attempt('upgrade', upgradeK7AuthorizationToken);
    return buConfig;
  } catch {
    return null;
  }
}

/** The first steps fetch what the app cannot open without; then the shopper is in, and the rest follows behind. */
export function* getInitBuConfig({
  onSuccess,
  onFailure,
}: Pick<ReturnType<typeof BaseActions.getInitBuConfig>, 'onSuccess' | 'onFailure'>) {
  const { base } = yield* state();
  if (!base.appUpdated) yield* put(BaseActions.setShowModal(true));
  if (base.isLogin && !base.veltraToken) {
    const accessToken = decryptToken(base.tokens?.access_token, base.tokens?.access_token_iv);
    if (accessToken) yield* postGetVeltraToken(accessToken);
  }
  const buConfig = yield* call(getBuConfigFromCms);
  if (!buConfig || Object.keys(buConfig).length === 0) {
    reportError(new Error('GetInitBuConfig Failed: BuConfig data is invalid'), 'start-up');
    onFailure?.();
    return;
  }
  onSuccess?.(buConfig);
  yield* call(followUp, base.buConfig, buConfig);
}

/** How long (ms) the first screen gets for itself. */
const TABS_APPEAR = 100;

function* followUp(previous: BuConfig | undefined, buConfig: BuConfig) {
  const { base } = yield* state();
  // The first screen is made of this, and it needs nothing of what follows.
  if (!base.isMaintenance) yield* put(CustomModuleActions.getCustomConfig('categoryHome', false));
  // The rest would keep the tabs from answering while they appear.
  yield* delay(TABS_APPEAR);
  // Advertisements alone wait for the token.
  yield* fork(attempt, 'advertising token', initMaterialToken);
  const texts = yield* fork(attempt, 'translations', () => loadTranslations(base.session?.lang));
  yield* attempt('reminder', armReminder);
  yield* attempt('tokens', startSession);
  const wanted = [previous, buConfig].some((one) => one?.AI_SEARCH?.IS_TOP_KEYWORDS_ENABLE === true);
  if (wanted) yield* put(SearchActions.getTopTenKeywords(previous ?? buConfig));
  if (base.isMaintenance) return;
  yield* fork(loadHotKeywords);
  // The cart comes first: returning shoppers look for it.
  yield* all([attempt('cart', startCart), getDeliveryMode(), attempt('device', startCompanions), join(texts)]);
  yield* put(AccountActions.setAccountInitFinished());
  yield* put(BaseActions.enableSsoLogout());
  // The home page loads the texts of refusals too, but a link may have opened another one, on a device that has none yet.
  const { base: known, notification } = yield* state();
  if (!known.errMsg?.length) yield* fork(getErrorMessageList);
  // And the banners, which stand on other pages as well.
  if (!notification.homePageInit) yield* fork(attempt, 'banners', loadBanners);
}

/** Every thirty days the stepper asks once more before it adds. */
function* armReminder() {
  const { firstEnter, thirdtyModalCounter, modalCount = 0 } = (yield* state()).base;
  if (firstEnter !== false) {
    yield* put(BaseActions.setModalCounter(firstEnter ? Date.now() : 0));
    yield* put(BaseActions.setFirstEnter(false));
  }
  if (thirdtyModalCounter && Date.now() - THIRTY_DAYS > modalCount) yield* put(BaseActions.setShowModal(true));
}

const getIsGuest = ({ base }: RootState) => !base.isLogin && !base.tokens?.refresh_token;

function* startSession() {
  const root = yield* state();
  if (root.base.isMaintenance) return;
  yield* put(SearchActions.getCmsResponse());
  if (token.xToken) yield* call(postGetTokenByXToken);
  else if (getIsGuest(root) && !isK7PlatformUpgradeEnabled() && !root.account.isSsoLoginInProgress)
    yield* call(postGetTokenByAnonymous);
}

export function* loadHotKeywords() {
  const { cmsResponse } = (yield* state()).search;
  if (!cmsResponse || Object.keys(cmsResponse).length === 0)
    yield* race({ page: take(SearchTypes.GET_CMS_RESPONSE_SUCCESS), late: delay(PATIENCE) });
  yield* put(SearchActions.getHotKeywords());
}

function* startCompanions() {
  yield* put(BaseActions.getLatitudeAndLongitude());
  yield* put(WishListActions.syncGoodsListOutOfStock());
  yield* put(StoreActions.getRegionFieldOption());
  yield* put(BaseActions.getCurrentActiveCampaign());
  yield* put(AccountActions.getUserTitleFieldOptions());
  yield* call(registerDevice);
}

function* startCart() {
  const root = yield* state();
  // A single sign-on that is still running starts the cart itself.
  if (root.account.isSsoLoginInProgress) return;
  yield* call(getIsGuest(root) ? openCart : initCurrentUserCart);
}

export function* getInitLatestCart() {
  yield* call(getLatestCart, { isGetInitBuConfig: true, isLogin: true });
}

export function* initCurrentUserCart() {
  yield* put(AccountActions.getAddressList());
  // An app that was opened to add to a placed order shows that order's cart.
  if ((yield* state()).cart.isAdditionalOrderEntry) yield* put(CartActions.setIsAdditionalOrderEntry(false));
  // A guest's cart that is still here could not be taken along by the login.
  else yield* attempt('member cart', (yield* call(savedGuestCart)) ? takeCartAlong : getInitLatestCart);
  yield* put(VopActions.checkCustomerGroups({ comeFrom: 'home' }));
}

export function* initMaterialToken() {
  const domain = (yield* state()).base.buConfig?.config?.NEW_FULL_SCREEN_AD_DOMAIN;
  const saved = yield* call(savedMaterialToken);
  const token =
    saved && !shouldCallGetMaterialFullAdToken(saved)
      ? saved
      : yield* call(getMaterialFullAdToken, domain ? String(domain) : undefined);
  yield* put(BaseActions.setMaterialToken(token?.data?.access_token));
}

export function* getLatitudeAndLongitude() {
  yield* put(BaseActions.setLatitudeAndLongitudeLoading(true));
  try {
    if (yield* call(isLocationReadGranted)) {
      const { coords } = yield* call(getCurrentPosition);
      const { latitude, longitude } = coords;
      yield* put(BaseActions.getLatitudeAndLongitudeSuccess({ latitude, longitude }));
    }
  } catch {
    // Without a position the shop simply shows no distances.
  } finally {
    yield* put(BaseActions.setLatitudeAndLongitudeLoading(false));
  }
}

export const getCurrentActiveCampaign = quietly(function* () {
  const campaign = yield* call(DonationCampaignApi.getCurrentActiveCampaign);
  yield* put(BaseActions.setCurrentCampaign(campaign));
});

export const workers = {
  getInitBuConfig,
  initCurrentUserCart,
  initMaterialToken,
  getLatitudeAndLongitude,
  getCurrentActiveCampaign,
} satisfies Workers<typeof BaseActions>;
