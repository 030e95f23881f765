import { call, fork, put, select, spawn } from 'typed-redux-saga';
import { inLanguage } from '@/i18n';
import { isScreenOpen, NavigationService } from '@/navigation/NavigationService';
import { otherTabs } from '@/platform/otherTabs';
import { UserApi } from '@/services/account/UserApi';
import { AppDeviceApi } from '@/services/base/AppDeviceApi';
import { saveMaintenanceConfig } from '@/services/base/maintenance';
import AccountActions from '../account/slice';
import { getErrorMessageList } from '../base/messageSagas';
import BaseActions, { userId } from '../base/slice';
import { markLinesOutdated } from '../cart/loading/beginCartRequest';
import { refreshCartWhenOnline, refreshLines } from '../cart/loading/loading';
import CartActions from '../cart/slice';
import type { RootState } from '../reducers';
import SearchActions from '../search/slice';
import type { Workers } from '../watch';
import { renewDaily } from './newDay';
import { getBuConfigFromCms } from './startUpSteps';

const state = () => select((root: RootState) => root);

/** Runs first when the app returns to the foreground; the screens' own tasks wait for it. */
export function* appResumeFromBackground() {
  yield* put(BaseActions.setIsFetchingAppResumeFromBackground(true));
  try {
    // The checkout loads the cart itself before it orders.
    if ((yield* state()).base.isLogin && !isScreenOpen('Checkout')) {
      markLinesOutdated();
      // Browsers load it when their tab comes to the front.
      if (!otherTabs.exist) yield* spawn(renewCart);
    }
    yield* put(SearchActions.clearPromotionDayReminderCms());
    yield* call(getMaintenance);
    const { isMaintenance, isLogin } = (yield* state()).base;
    if (isMaintenance) return;
    yield* call(getBuConfigFromCms);
    // They may have failed to load after a change of language.
    if (!(yield* state()).base.errMsg?.length) yield* fork(getErrorMessageList);
    yield* fork(renewDaily);
    yield* call(refreshPromotionDayReminderCms);
    if (isLogin) {
      yield* fork(updateMobileLastActive);
      // The page of the member's code sends no requests, and the number of their card may have changed.
      yield* put(BaseActions.getProfile('account'));
      // The till has probably added points, or deducted some.
      if (isScreenOpen('CashleafQrcode')) yield* put(AccountActions.getMemberPointBalance(true));
    }
    yield* put(CartActions.getDeliveryMode());
  } catch {
    // Without an answer, everything stays as it was.
  } finally {
    yield* put(BaseActions.setIsFetchingAppResumeFromBackground(false));
  }
}

/** Loads the cart, which another phone of the member may have changed or ordered. */
function* renewCart() {
  yield* refreshLines();
  // Phones often have no connection for the first moments.
  yield* refreshCartWhenOnline();
}

export function* getMaintenance() {
  const { data } = yield* call(AppDeviceApi.getMaintenance);
  if (typeof data?.isMaintenance !== 'boolean') return;
  yield* put(BaseActions.setMaintenance(data.isMaintenance));
  void saveMaintenanceConfig(data);
  if (data.isMaintenance) NavigationService.navigate('MaintainPage');
}

export function* refreshPromotionDayReminderCms() {
  const { base, customModuleStore } = yield* state();
  const { pageLabelOrId } = customModuleStore.homeConfig[customModuleStore.homePageNumber] ?? {};
  if (base.buConfig?.HOMEPAGE?.DISPLAY_PROMOTION_DAY_REMINDER !== true || !pageLabelOrId) return;
  const lang = inLanguage({ en: 'en_HK', zt: 'zh_HK' });
  yield* put(SearchActions.getCmsResponseByPage({ cacheKey: `${lang}:${pageLabelOrId}`, pageLabelOrId, lang }));
}

export function* updateMobileLastActive(
  action?: Pick<ReturnType<typeof BaseActions.updateMobileLastActive>, 'onSuccess'>,
) {
  try {
    const answer = yield* call(UserApi.updateMobileLastActive, userId(yield* state()));
    action?.onSuccess?.(answer);
  } catch {
    // This request only serves the shop's statistics.
  }
}

export function* getConfigParam() {
  try {
    yield* put(
      BaseActions.setConfigParam(
        yield* call(AppDeviceApi.getConfigParam, {
          lang: inLanguage({ en: 'en', zt: 'zh_hk' }),
        }),
      ),
    );
  } catch {
    // The previous parameters stay.
  }
}

export const workers = {
  appResumeFromBackground,
  getMaintenance,
  updateMobileLastActive,
  getConfigParam,
} satisfies Workers<typeof BaseActions>;
