import { inLanguage, LANG } from '@/i18n';
import { otherTabs } from '@/platform/otherTabs';
import { DeviceStore } from '@/platform/storage';
import { clearCookie, clearHybrisCookie, recoverCookie } from '@/services/http/CookieStore';
import { setErrorMessageList } from '@/services/http/errorMessages';
import { setSessionId, setToken, type LegacyToken } from '@/services/http/settings';
import { createSession } from '@/utils/base/Session';
import { CryptoUtils } from '@/utils/CryptoUtils';
import AppStore from '../AppStore';
import BaseActions from '../base/slice';
import { restoreDeliveryPlace } from '../cart/loading/lastPlace';

/** Reads the tokens left by an older version of the app. Unreadable ones count as none. */
async function readStorageToken(): Promise<LegacyToken | undefined> {
  try {
    const [iv, encrypted] = await Promise.all(['token_key', 'token_encrypted'].map((key) => DeviceStore.getItem(key)));
    return iv && encrypted ? (JSON.parse(CryptoUtils.decrypt(encrypted, iv, false)) as LegacyToken) : undefined;
  } catch {
    return undefined;
  }
}

/**
 * Restores the last run's session: the shopper, the delivery place, and the session ID and cookies of the client. An
 * interrupted login leaves tokens without a member; these are dropped, and the shopper continues as a guest.
 */
export async function restoreSession() {
  const { dispatch, getState } = AppStore;
  const { session: stored = {}, profileInfo, tokens, errMsg } = getState().base;
  const { sessionId, ...session } = stored;
  if (sessionId) setSessionId(sessionId);
  const left = session.isSave && (await readStorageToken());
  if (left) setToken(left);
  // Without `isSave`, members stay logged in until they close the shop. In a browser they may reload it meanwhile, or
  // open it in other tabs.
  const isStaying = session.isSave || (await otherTabs.isSameVisit());
  const isMember = Boolean(isStaying && profileInfo?.uid && tokens?.refresh_token);
  if (isMember && !session.isSave) otherTabs.beginVisit();
  // This login ended when the shop was closed, and must leave no more on the device than a logout.
  if (!isStaying && profileInfo?.uid) {
    setToken(undefined, false);
    await clearCookie();
    await clearHybrisCookie();
  }
  if (!isMember) dispatch(BaseActions.memberLeft());
  dispatch(BaseActions.setIsLogin(isMember));
  await restoreDeliveryPlace();
  await recoverCookie();
  // An older version of the app may have saved something other than a list.
  if (Array.isArray(errMsg)) setErrorMessageList(errMsg);
  dispatch(BaseActions.setSession(createSession({ ...session, lang: inLanguage(LANG) })));
}
