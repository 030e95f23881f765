import { call, put, select } from 'typed-redux-saga';
import { FeatureFlags } from '@/config/FeatureFlags';
import { reportError } from '@/platform/errors';
import { isSDK29Above } from '@/platform/permissions/DevicePermissions';
import { changeIcon } from '@/platform/permissions/system';
import { setSplashArtwork } from '@/platform/splash';
import { DeviceStore } from '@/platform/storage';
import { CmsApi } from '@/services/home/CmsApi';
import { ignoringErrors } from '../base/ignoringErrors';
import { loadMessagesOnce } from '../base/messageSagas';
import PromotionActions from '../promotions/slice';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import { getFullAd } from './greetingSagas';
import { materialDomainOf } from './materialSagas';
import type CustomModuleActions from './slice';
import { loadStaticContent } from './textSagas';

const ICON = 'APP_ICON_DEFAULT';

/**
 * Restores the usual app icon after a festival. From Android 10 on, a change of icon closes the app, so the current one
 * stays.
 */
async function resetIcon() {
  const current = await DeviceStore.getItem('appIconKey');
  if (current !== ICON && !isSDK29Above()) changeIcon(ICON);
  await DeviceStore.setItem('appIconKey', ICON);
}

function* chooseSplash() {
  const { data } = yield* call(CmsApi.getSplashScreen, 'ANDROID');
  const key = data.data?.[0]?.iconKey;
  if (key) setSplashArtwork(key);
}

/** Loads the extras of the home page. After the first failure, the rest is skipped. */
export const getHomeInitConfig = ignoringErrors(function* ({
  onSuccess,
}: ReturnType<typeof CustomModuleActions.getHomeInitConfig>) {
  yield* call(loadMessagesOnce);
  const { config, CF } = (yield* select(({ base }: RootState) => base.buConfig)) ?? {};
  yield* loadStaticContent();
  yield* getFullAd(
    Boolean(config?.NEW_FULL_SCREEN_AD_ENABLE),
    materialDomainOf(config),
    FeatureFlags.isShowFrontendCampaignsPopup(),
  );
  yield* put(PromotionActions.setBankDay(CF?.IS_PARTNER_CARD_PROMOTION_ENABLED));
  yield* chooseSplash();
  resetIcon().catch((error: unknown) => reportError(error, 'app icon'));
  onSuccess?.();
});

export const workers = { getHomeInitConfig } satisfies Workers<typeof CustomModuleActions>;
