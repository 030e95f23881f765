import { StackActions } from '@react-navigation/core';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { AppTrace } from '@/analytics/telemetry/AppTrace';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { alertError } from '@/components/popup/alerts';
import { Loading } from '@/components/loading/Loading';
import { tabs } from '@/components/shell/tabs';
import { I18n } from '@/i18n';
import { loginSuccess2Page } from '@/navigation/AppRouterIntercepts';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import type { Tokens } from '@/services/account/records';
import { fetchGetVeltraToken } from '@/services/account/session';
import { isK7TempCustomer } from '@/services/authorization/PkceUtils';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import AppStore from '@/store/AppStore';
import AccountActions from '@/store/account/slice';
import BaseActions from '@/store/base/slice';

const { dispatch } = AppStore;

interface Login {
  username: string;
  password: string;
  /** Stay logged in when the tokens have run out. */
  isSave: boolean;
}

const getTokens = (login: Pick<Login, 'username' | 'password'>) =>
  new Promise<Tokens>((resolve, reject) =>
    dispatch(
      BaseActions.postGetTokenByUsernameAndPassword(login, resolve, (description) => reject(new Error(description))),
    ),
  );

async function attempt({ username, password, isSave }: Login) {
  Loading.show(true, true);
  try {
    const tokens = await getTokens({ username, password });
    const { access_token = '', tempCustomer } = tokens;
    if (tempCustomer || isK7TempCustomer(access_token)) {
      alertError({ content: I18n.t('login.unfinished'), content_group: 'login' });
      return false;
    }
    void fetchGetVeltraToken(access_token);
    dispatch(BaseActions.setTokens(tokens));
    await new Promise((resolve) => dispatch(BaseActions.getUserAllInfo({ isSave }, resolve, resolve)));
    // A member whose cart or lists are late is logged in all the same.
    if (AppStore.getState().base.isLogin) {
      dispatch(AccountActions.getMemberPointBalance());
      return true;
    }
    // This gives a guest a guest's token again.
    dispatch(BaseActions.logout('tokenExpire'));
    throw new Error('');
  } catch (error) {
    const description = error instanceof Error ? error.message : '';
    const own = MessageCatalog.getAppErrorMessageByMessageCode(description)?.message;
    // Without a description there was no answer, so nothing is wrong with the password.
    const content = own ?? I18n.t(description ? 'login.refused' : 'generalErrorMessage');
    alertError({ content, content_group: 'login', error_code: description || undefined });
    return false;
  } finally {
    Loading.hidden();
  }
}

/** Makes a member of the shopper. Whatever stops that is shown; the answer says whether it worked. */
export async function logIn(login: Login) {
  AppTrace.startTrace('login_time');
  const isMember = await attempt(login);
  AppTrace.stopTrace('login_time', { key: 'status', value: isMember ? 'success' : 'fail' });
  if (isMember) {
    UxcamEvents.loginSuccessEvent({});
    NexoClient.postNexoCustomerLogin();
  } else UxcamEvents.loginFailedEvent({});
  return isMember;
}

/** Takes the member on to what they had wanted to see as a guest. */
export function leaveLogin({ name = '', params, onSuccess }: RouteParams['Login'] = {}) {
  if (onSuccess) {
    onSuccess();
    return;
  }
  const { navigationRef } = NavigationService;
  const screens: readonly string[] = navigationRef.getRootState()?.routeNames ?? [];
  const wanted = screens.includes(name) || name in tabs ? { name, params } : loginSuccess2Page;
  navigationRef.dispatch(
    screens.includes(wanted.name)
      ? // Whoever names only the screen wants it as it was left.
        StackActions.popTo(wanted.name, wanted.params, { merge: !wanted.params })
      : StackActions.popTo('Tab', { screen: wanted.name, params: wanted.params }),
  );
}
