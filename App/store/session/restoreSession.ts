import { inLanguage, LANG } from '@/i18n';
import { otherTabs } from '@/platform/otherTabs';
import { DeviceStore } from '@/platform/storage';
import { recoverCookie } from '@/services/http/CookieStore';
import { setErrorMessageList } from '@/services/http/errorMessages';
import { setSessionId, setToken, type LegacyToken } from '@/services/http/settings';
import { createSession } from '@/utils/base/Session';
import { CryptoUtils } from '@/utils/CryptoUtils';
import AppStore from '../AppStore';
import BaseActions from '../base/slice';
import { recallPlace } from '../cart/loading/lastPlace';

/** The tokens that an older generation of the app left behind; unreadable ones count as none. */
async function readStorageToken(): Promise<LegacyToken | undefined> {
  try {
    const [iv, encrypted] = await Promise.all(['token_key', 'token_encrypted'].map((key) => DeviceStore.getItem(key)));
    return iv && encrypted ? (JSON.parse(CryptoUtils.decrypt(encrypted, iv, false)) as LegacyToken) : undefined;
  } catch {
    return undefined;
  }
}

/**
 * Brings the last run's session back: who was shopping, where the goods went, and how the client introduces itself. A
 * login that was cut off has left tokens without a member. These are dropped, and the guest goes on.
 */
export async function restoreSession() {
  const { dispatch, getState } = AppStore;
  const { session: stored = {}, profileInfo, tokens, errMsg } = getState().base;
  const { sessionId, ...session } = stored;
  if (sessionId) setSessionId(sessionId);
  const left = session.isSave && (await readStorageToken());
  if (left) setToken(left);
  // Others are members until they close the shop. A browser loads it again meanwhile, and opens it in other tabs.
  const isStaying = session.isSave || (await otherTabs.isSameVisit());
  const isMember = Boolean(isStaying && profileInfo?.uid && tokens?.refresh_token);
  if (isMember && !session.isSave) otherTabs.beginVisit();
  if (!isMember) dispatch(BaseActions.memberLeft());
  dispatch(BaseActions.setIsLogin(isMember));
  await recallPlace();
  await recoverCookie();
  // An answer of long ago may have been anything.
  if (Array.isArray(errMsg)) setErrorMessageList(errMsg);
  dispatch(BaseActions.setSession(createSession({ ...session, lang: inLanguage(LANG) })));
}
