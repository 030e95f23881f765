import { Platform } from 'react-native';
import { getStatusHeight } from '@/components/theme/StatusBarHelpers';
import { getNetwork } from '@/platform/network';
import { DeviceStore } from '@/platform/storage';
import { recoverCookie } from '@/services/http/CookieStore';
import { setErrorMessageList } from '@/services/http/errorMessages';
import { setSessionId, setToken, type LegacyToken } from '@/services/http/settings';
import { inLanguage, LANG } from '@/i18n';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { createSession } from '@/utils/base/Session';
import { CryptoUtils } from '@/utils/CryptoUtils';

const SECOND_TRY = 400;

/** A device that has just woken up may not know yet how it is connected. */
export async function checkInternet() {
  const state = await getNetwork();
  if (state.type !== 'unknown') return state;
  await new Promise((resolve) => setTimeout(resolve, SECOND_TRY));
  return getNetwork();
}

/** The tokens that an older generation of the app left behind; unreadable ones count as none. */
async function readStorageToken(): Promise<LegacyToken> {
  try {
    const [iv, encrypted] = await Promise.all(['token_key', 'token_encrypted'].map((key) => DeviceStore.getItem(key)));
    return iv && encrypted ? (JSON.parse(CryptoUtils.decrypt(encrypted, iv, false)) as LegacyToken) : {};
  } catch {
    return {};
  }
}

const USUAL_HEIGHT = 25;
/** How much of the window the phone's status bar covers. A browser's window has none. */
function measureStatusBar() {
  if (Platform.OS === 'web') return;
  getStatusHeight((height = USUAL_HEIGHT) => AppStore.dispatch(BaseActions.setStatusBarHeight(height)));
}

/** Brings the last run's session back: who was shopping, and how the client introduces itself. */
export async function restoreSession() {
  const { dispatch, getState } = AppStore;
  const { session: stored = {}, profileInfo } = getState().base;
  const { sessionId, ...session } = stored;
  if (sessionId) setSessionId(sessionId);
  if (session.isSave) setToken(await readStorageToken());
  else dispatch(BaseActions.memberLeft());
  dispatch(BaseActions.setIsLogin(Boolean(session.isSave && profileInfo?.uid)));
  await recoverCookie();
  setErrorMessageList(getState().base.errMsg ?? []);
  measureStatusBar();
  dispatch(BaseActions.setSession(createSession({ ...session, lang: inLanguage(LANG) })));
}
