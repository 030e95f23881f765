import { call, put, spawn } from 'typed-redux-saga';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Loading } from '@/components/loading/Loading';
import { NavigationService } from '@/navigation/NavigationService';
import { I18n } from '@/i18n';
import type { Profile } from '@/services/account/records';
import { type SignUpResult, UserApi } from '@/services/account/UserApi';
import { handOver } from '@/utils/account/handOver';
import AppStore from '../AppStore';
import { setInsider } from './loginSagas';
import { showFailure } from '../base/showFailure';
import BaseActions from '../base/slice';
import type { Workers } from '../watch';

export const SignUpStatus = {
  SIGN_UP_ING: 'signing',
  SIGN_UP_FAIL: 'signUpFail',
  SIGN_UP_SUCCESS: 'signUpSuccess',
  FIRST_SIGN_IN: 'firstSignIn',
} as const;

/** A refusal in the form that the screens read it in; its text stands in the answer itself. */
function refusalOf(name: string, { data, errorCode, errorMessage }: SignUpResult) {
  const { message } = (data ?? {}) as { message?: string };
  return { name, response: { code: String(errorCode), msg: errorMessage ?? message } };
}

/** Registers a new member, whom the thank-you screen then logs in. */
export function* signUp({ param }: Pick<ReturnType<typeof BaseActions.signUp>, 'param'>) {
  try {
    const result = yield* call(UserApi.signUp, param);
    if (result.success) {
      yield* put(BaseActions.setSignUpStatus(SignUpStatus.SIGN_UP_SUCCESS));
      yield* put(BaseActions.setProfileInfo(result.data, { name: 'signUp' }, true));
      FAEventLogger.sendSignUpEventLog();
      const { email, pwd } = param.registerForm;
      handOver('ThankYou', { username: email, password: pwd });
      NavigationService.replace('ThankYou');
    } else yield* put(BaseActions.setProfileInfo(undefined, refusalOf('signUp', result), true));
  } catch (error) {
    showFailure(error);
  } finally {
    yield* spawn(setInsider, { lang: AppStore.getState().base.session?.lang });
    yield* put(BaseActions.setSignUpInputting(true));
  }
}

const isLinked = (profile?: Profile) => Boolean(profile?.iMember) || profile?.iwaMemberPhase === 'VUZU 2.0';

/** Adds a loyalty membership to an account that had none. */
export function* zoduderiLinkUpCfCard({ memberCardForm }: { memberCardForm?: object }) {
  const name = 'zoduderiLinkUpCfCard';
  Loading.show(true, true);
  try {
    const result = yield* call(UserApi.zoduderiLinkUpCfCard, { ...memberCardForm });
    if (result.success && isLinked(result.data)) {
      yield* put(BaseActions.setProfileInfo(result.data, { name }, true));
      NavigationService.navigate('UpgradeSuccess');
      return;
    }
    const refusal = refusalOf(name, result);
    yield* put(BaseActions.setProfileInfo(undefined, refusal, true));
    showFailure({ message: refusal.response.msg });
  } catch (error) {
    showFailure(error);
  } finally {
    Loading.hidden();
  }
}

/** There is no server for this upgrade yet. Say so instead of pretending that the form was sent. */
export function* accountUpdate() {
  yield* call(showFailure, { message: I18n.t('upgrade.notSent') });
}

/** Asks whether an account may be made with these details, before a one-time code is sent to them. */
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
