import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { AppTrace } from '@/analytics/telemetry/AppTrace';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { Popup } from '@/components/popup/Popup';
import { I18n, type TextKey } from '@/i18n';
import type { Tokens } from '@/services/account/records';
import { fetchGetVeltraToken } from '@/services/account/session';
import { isK7TempCustomer } from '@/services/authorization/PkceUtils';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import AppStore from '../AppStore';
import BaseActions, { type LoginError, type LoginSuccess } from '../base/slice';
import CartActions from '../cart/slice';
import AccountActions from './slice';

const { dispatch, getState } = AppStore;

/** Asks for tokens, with what proves who the shopper is. */
type Proof = (onSuccess: LoginSuccess, onError: LoginError) => Parameters<typeof dispatch>[0];

interface Login {
  /** Stay logged in when the tokens have run out. */
  isSave: boolean;
  /** What to say when the server does not accept the proof. */
  refused: TextKey;
}

const getTokens = (proof: Proof) =>
  new Promise<Tokens>((resolve, reject) =>
    dispatch(proof(resolve, (description) => reject(new Error(String(description))))),
  );

async function attempt(proof: Proof, { isSave, refused }: Login) {
  Loading.show(true, true);
  try {
    const tokens = await getTokens(proof);
    const { access_token = '', tempCustomer } = tokens;
    if (tempCustomer || isK7TempCustomer(access_token)) {
      alertError({ content: I18n.t('login.unfinished'), content_group: 'login' });
      return false;
    }
    void fetchGetVeltraToken(access_token);
    dispatch(BaseActions.setTokens(tokens));
    await new Promise((resolve) => dispatch(BaseActions.getUserAllInfo({ isSave }, resolve, resolve)));
    // A member whose cart or lists are late is logged in all the same.
    if (getState().base.isLogin) {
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
    const content = own ?? I18n.t(description ? refused : 'generalErrorMessage');
    alertError({ content, content_group: 'login', error_code: description || undefined });
    return false;
  } finally {
    Loading.hidden();
  }
}

async function become(proof: Proof, login: Login) {
  AppTrace.startTrace('login_time');
  const isMember = await attempt(proof, login);
  AppTrace.stopTrace('login_time', { key: 'status', value: isMember ? 'success' : 'fail' });
  if (isMember) {
    UxcamEvents.loginSuccessEvent({});
    NexoClient.postNexoCustomerLogin();
  } else UxcamEvents.loginFailedEvent({});
  return isMember;
}

/** Makes a member of the shopper. Whatever stops that is shown; the answer says whether it worked. */
export const logIn = ({ isSave, ...login }: { username: string; password: string; isSave: boolean }) =>
  become((...done) => BaseActions.postGetTokenByUsernameAndPassword(login, ...done), {
    isSave,
    refused: 'login.refused',
  });

function stayMember() {
  dispatch(AccountActions.setIsSsoLoginInProgress(false));
  // The start of the app has left the cart to the login.
  dispatch(BaseActions.initCurrentUserCart());
}

/** Asks the member whom the phone knows to make room. Whoever keeps the place is not led on. */
const leaveToAnother = () =>
  new Promise<void>((resolve, reject) => {
    const stay = () => {
      stayMember();
      reject(new Error('The member could not be logged out'));
    };
    Popup.Confirm({
      animationType: 'fade',
      title: I18n.t('login.detectDiffUserTitle'),
      content: I18n.t('login.detectDiffUserContent'),
      okText: I18n.t('login.OK'),
      cancelText: I18n.t('login.Cancel'),
      onOk(hidden) {
        hidden();
        dispatch(BaseActions.watchSsoLogout(resolve, stay));
      },
      onCancel(hidden) {
        hidden();
        stayMember();
      },
    });
  });

/** What the start of the app has left to the login. */
function goOnAsGuest() {
  if (!getState().base.tokens) dispatch(BaseActions.logout('tokenExpire'));
  dispatch(CartActions.getLatestCart());
}

/**
 * Signs in a member who comes by a link of the loyalty programme. Settles when the link may be followed, fails when
 * nobody could be signed in, and stays open when the member on this phone does not want to go.
 */
export async function ssoLogin(authId: string, memberId: string) {
  const { isLogin, profileInfo } = getState().base;
  if (isLogin && memberId && memberId === profileInfo?.loyaltyInformation?.memberNumber) {
    stayMember();
    return;
  }
  if (isLogin) await leaveToAnother();
  const isMember = await become(
    (...done) => BaseActions.postGetTokenByAuthId({ authId, memberId, isSsoLogout: isLogin }, ...done),
    { isSave: true, refused: 'login.linkRefused' },
  );
  if (isMember) return;
  goOnAsGuest();
  throw new Error('The link has signed nobody in');
}
