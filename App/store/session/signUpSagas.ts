import { call, put, spawn } from 'typed-redux-saga';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Loading } from '@/components/loading/Loading';
import { I18n } from '@/i18n';
import { ifStillOnScreen, NavigationService } from '@/navigation/NavigationService';
import type { Profile } from '@/services/account/records';
import { UserApi } from '@/services/account/UserApi';
import { isFailureBody } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { handOverSecrets } from '@/utils/account/handOverSecrets';
import AccountActions from '../account/slice';
import AppStore from '../AppStore';
import { showFailure } from '../base/showFailure';
import BaseActions from '../base/slice';
import { toUserFacingError } from '../outcomes';
import type { Workers } from '../watch';
import { setInsider } from './loginSagas';

export const SignUpStatus = {
  SIGN_UP_ING: 'signing',
  SIGN_UP_FAIL: 'signUpFail',
  SIGN_UP_SUCCESS: 'signUpSuccess',
  FIRST_SIGN_IN: 'firstSignIn',
} as const;

/** Converts a refusal to the form in which screens read it from the store. */
const refusalOf = (name: string, msg?: string) => ({ name, response: { code: '0', msg } });

/** Registers a new member, whom the thank-you page then logs in. */
export function* signUp({ param }: Pick<ReturnType<typeof BaseActions.signUp>, 'param'>) {
  const showThankYouIfHere = ifStillOnScreen(() => NavigationService.replace('ThankYou'));
  try {
    const { data: profile } = yield* call(UserApi.signUp, param);
    yield* put(BaseActions.setSignUpStatus(SignUpStatus.SIGN_UP_SUCCESS));
    yield* put(BaseActions.setProfileInfo(profile, { name: 'signUp' }, true));
    FAEventLogger.sendSignUpEventLog();
    const { email, pwd } = param.registerForm;
    handOverSecrets('ThankYou', { username: email, password: pwd });
    showThankYouIfHere();
  } catch (error) {
    const { data, message } = toUserFacingError(error);
    if (isFailureBody(data)) yield* put(BaseActions.setProfileInfo(undefined, refusalOf('signUp', message), true));
    else showFailure(error);
  } finally {
    yield* spawn(setInsider, { lang: AppStore.getState().base.session?.lang });
    yield* put(BaseActions.setSignUpInputting(true));
  }
}

const isLinked = (profile?: Profile) => Boolean(profile?.iMember) || profile?.iwaMemberPhase === 'VUZU 2.0';

/** Adds a loyalty membership to an account that had none. */
export function* zoduderiLinkUpCfCard({ memberCardForm }: { memberCardForm?: object }) {
  const name = 'zoduderiLinkUpCfCard';
  const showSuccessIfHere = ifStillOnScreen(() => NavigationService.navigate('UpgradeSuccess'));
  Loading.show(true, true);
  try {
    const { data: profile } = yield* call(UserApi.zoduderiLinkUpCfCard, { ...memberCardForm });
    if (!isLinked(profile)) throw { message: '' } satisfies ApiError;
    yield* put(BaseActions.setProfileInfo(profile, { name }, true));
    // This record lacks the default address, with the name and number for orders that the member collects.
    yield* put(BaseActions.getProfile('account'));
    yield* put(AccountActions.getMemberPointBalance(true));
    showSuccessIfHere();
  } catch (error) {
    const { message } = toUserFacingError(error);
    yield* put(BaseActions.setProfileInfo(undefined, refusalOf(name, message), true));
    showFailure(error);
  } finally {
    Loading.hidden();
  }
}

/** There is no server for this upgrade yet, so an error is shown instead of pretending that the form was sent. */
export function* accountUpdate() {
  yield* call(showFailure, { message: I18n.t('upgrade.notSent') });
}

/** Checks whether an account may be created with these details, before a one-time code is sent to them. */
export function* validateCashleafAccount({
  payload,
  cashleafAccountValidateSuccess,
  cashleafAccountValidateFailure,
  queryString,
}: Omit<ReturnType<typeof BaseActions.validateCashleafAccount>, 'type'>) {
  try {
    const answer = yield* call(() =>
      queryString
        ? UserApi.validateCashleafAccountForceUpgrade(queryString.formId, queryString.curr)
        : UserApi.validateCashleafAccount(payload),
    );
    cashleafAccountValidateSuccess?.(answer);
  } catch (error) {
    cashleafAccountValidateFailure?.(error);
  } finally {
    Loading.hidden();
  }
}

export const workers = { signUp, zoduderiLinkUpCfCard, accountUpdate, validateCashleafAccount } satisfies Workers<
  typeof BaseActions
>;
