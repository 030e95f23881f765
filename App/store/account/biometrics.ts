import { call, put, select } from 'typed-redux-saga';
import { alertError } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import { getDeviceUuid } from '@/platform/device';
import { BiometricsApi } from '@/services/account/BiometricsApi';
import { AuthorizationServerApi } from '@/services/authorization/AuthorizationServerApi';
import { isK7PlatformUpgradeEnabled } from '@/services/authorization/login';
import { requireAccessToken, isLoginRefusal } from '@/services/authorization/refusals';
import { K7OathTokenRequestParams } from '@/services/authorization/tokenRequests';
import { isShopClosed } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { ignoringErrors } from '../base/ignoringErrors';
import { toUserFacingError } from '../outcomes';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import BiometricActions from './biometricsSlice';
import { BiometricToken } from './biometricToken';

type Action<Name extends keyof typeof BiometricActions> = ReturnType<(typeof BiometricActions)[Name]>;

const forgetLink = ignoringErrors(function* () {
  yield* put(BiometricActions.configBiometricsSuccess(null));
  yield* call(BiometricToken.forget);
});

function* unlinkDevice() {
  yield* call(BiometricsApi.unlinkBiometrics, getDeviceUuid());
  yield* forgetLink();
}

function alertFailure(error: unknown) {
  const failure = toUserFacingError(error);
  if (!isShopClosed(failure)) alertError({ content: failure.message || I18n.t('generalErrorMessage') });
}

function* unlinkBiometrics({ onSuccess }: Action<'unlinkBiometrics'>) {
  try {
    yield* unlinkDevice();
  } catch (error) {
    alertFailure(error);
    return;
  }
  onSuccess?.();
}

/** A device is linked to one member only, so the previous link is ended first. */
function* linkBiometrics({ onSuccess }: Action<'linkBiometrics'>) {
  yield* ignoringErrors(unlinkDevice)();
  const { profileInfo } = yield* select(({ base }: RootState) => base);
  try {
    const { deviceToken } = yield* call(BiometricsApi.linkBiometrics, getDeviceUuid());
    if (!deviceToken) throw { message: '' } satisfies ApiError;
    yield* call(BiometricToken.keep, deviceToken);
  } catch (error) {
    alertFailure(error);
    return;
  }
  yield* put(BiometricActions.configBiometricsSuccess(profileInfo?.defaultAddress?.email ?? null));
  onSuccess?.();
}

function* signinBiometrics({ onSuccess, onFailure }: Action<'signinBiometrics'>) {
  try {
    const deviceToken = yield* call(BiometricToken.read);
    // A backup restores the saved state on a new phone, but not the secure storage. This counts as a refused login.
    if (!deviceToken) throw { message: '', code: 401, data: {} } satisfies ApiError;
    const deviceId = getDeviceUuid();
    const tokens = yield* call(async () =>
      isK7PlatformUpgradeEnabled()
        ? (
            await AuthorizationServerApi.getAuthorizationTokens(
              K7OathTokenRequestParams.biometric(deviceId, deviceToken),
            )
          ).data
        : BiometricsApi.signinBiometrics({ deviceId, deviceToken }),
    );
    onSuccess?.(requireAccessToken(tokens));
  } catch (error) {
    // Otherwise the login page would offer a biometric login that no longer works.
    if (isLoginRefusal(error)) yield* forgetLink();
    onFailure?.(error);
  }
}

export const workers = { linkBiometrics, unlinkBiometrics, signinBiometrics } satisfies Workers<
  typeof BiometricActions
>;
