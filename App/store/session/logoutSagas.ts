import { call, delay, put, race } from 'typed-redux-saga';
import { TelemetryFacade } from '@/analytics/telemetry/TelemetryFacade';
import { Loading } from '@/components/loading/Loading';
import { Popup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { DeletionAnswer } from '@/services/account/records';
import { refreshInvalidAuthorizationTokens } from '@/services/account/session';
import { getSessionTokenHeader } from '@/services/account/sessionHeaders';
import { UserApi } from '@/services/account/UserApi';
import { isK7PlatformUpgradeEnabled, revokeAuthorizationToken } from '@/services/authorization/login';
import { isRefusal } from '@/services/http/HybrisErrorCodes';
import { commerceLanguage } from '@/services/http/language';
import type { ApiError } from '@/services/http/options';
import { decryptToken } from '@/utils/CryptoUtils';
import BiometricActions from '../account/biometricsSlice';
import { BiometricToken } from '../account/biometricToken';
import AppStore from '../AppStore';
import { ignoringErrors } from '../base/ignoringErrors';
import { showFailure } from '../base/showFailure';
import BaseActions from '../base/slice';
import { batchAddProductRequest } from '../cart/adding/addQueue';
import type { Workers } from '../watch';
import { forgetMember, postGetTokenByAnonymous, startAsGuest } from './guestSagas';

const baseState = () => AppStore.getState().base;

interface Logout {
  /** "tokenExpire" marks a logout that the server forces. */
  deviceId?: string | number;
  /** Names the flow that continues after the logout. */
  comeFrom?: string;
}

/**
 * How long (ms) a member waits for the server: they may be about to hand over the device. The request itself continues.
 */
const TIMEOUT = 2000;

export function* logout({ deviceId, comeFrom }: Logout) {
  const isForced = deviceId === 'tokenExpire';
  // A guest has nothing to log out of, and would lose the cart.
  if (isForced && !baseState().isLogin) {
    yield* put(BaseActions.setTokens());
    if (!isK7PlatformUpgradeEnabled()) yield* postGetTokenByAnonymous();
    return;
  }
  Loading.show(true, true);
  try {
    // The device is logged out even when the server does not answer.
    if (!isForced) {
      yield* ignoringErrors(batchAddProductRequest)();
      yield* race({ told: call(logoutAtServer), late: delay(TIMEOUT) });
    }
    yield* forgetMember();
    // Closes the member's pages first: starting the guest session is slow, and the shopper may open another page
    // meanwhile.
    if (!isForced && !comeFrom) NavigationService.popToHomeTab();
    yield* startAsGuest();
    if (isForced) TelemetryFacade.reportAuthLogout({ reason: 'token_invalid', hadPendingRetry: false });
  } finally {
    Loading.hidden();
  }
}

const logoutAtServer = ignoringErrors(function* () {
  if (isK7PlatformUpgradeEnabled()) yield* call(revokeAuthorizationToken, baseState().tokens);
  else yield* call(UserApi.logout);
});

function* forgetDeviceToken() {
  yield* call(BiometricToken.forget);
}

const sessionHeaders = () => ({ ...getSessionTokenHeader(), 'X-Session-Token': baseState().deviceToken });

/** Returns whether the account has been deleted: the server then issues no new tokens. */
function* isGone() {
  const { tokens } = baseState();
  const refreshToken = decryptToken(tokens?.refresh_token, tokens?.refresh_token_iv);
  try {
    // Without a refresh token, the server would issue a guest's tokens.
    if (!refreshToken) throw new Error('Nobody knows the member');
    const renewed = yield* call(refreshInvalidAuthorizationTokens, refreshToken);
    if (renewed) yield* put(BaseActions.setTokens(renewed));
    return !renewed;
  } catch {
    throw { message: I18n.t('account.deletionUnknown') } satisfies ApiError;
  }
}

/** Sends the member's reason first, and then deletes the account. */
function* removeAccount(reason?: DeletionAnswer) {
  if (baseState().isDeletionUnsure) {
    if (yield* isGone()) return;
    yield* put(BaseActions.setDeletionUnsure(false));
  }
  if (reason) yield* call(UserApi.answerDeleteReasons, reason, sessionHeaders());
  try {
    yield* call(UserApi.deleteAccount, commerceLanguage());
  } catch (error) {
    if (isRefusal(error as ApiError)) throw error;
    yield* put(BaseActions.setDeletionUnsure(true));
    if (!(yield* isGone())) throw { message: I18n.t('account.deletionFailed') } satisfies ApiError;
  }
}

/** Logs the member out only if the server has confirmed the deletion, or no longer knows the account. */
export function* deleteAccount({ reason }: { reason?: DeletionAnswer }) {
  Loading.show(true, true);
  try {
    yield* removeAccount(reason);
  } catch (error) {
    Loading.hidden();
    showFailure(error);
    return;
  }
  try {
    // Otherwise the login page would offer a biometric login that no longer works.
    yield* put(BiometricActions.configBiometricsSuccess(null));
    yield* ignoringErrors(forgetDeviceToken)();
    yield* forgetMember();
    yield* startAsGuest();
  } finally {
    Loading.hidden();
  }
  Popup.DeletedPopup({
    onCancel(hidden) {
      NavigationService.popToHomeTab();
      hidden();
    },
  });
}

export function* getDeleteReasons() {
  try {
    const { data } = yield* call(UserApi.getDeleteReasons, sessionHeaders());
    yield* put(BaseActions.getDeleteReasonsSuccess(data ?? null));
  } catch {
    yield* put(BaseActions.getDeleteReasonsSuccess(null));
  }
}

export const workers = { logout, deleteAccount, getDeleteReasons } satisfies Workers<typeof BaseActions>;
